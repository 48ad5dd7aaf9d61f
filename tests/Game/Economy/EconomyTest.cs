namespace Dunmere.Tests;

/// <summary>An economy without a screen, in a scene of its own, on the state that a test has written before.</summary>
public abstract class EconomyTest : StateTest
{
    private DataManager? _economy;

    /// <summary>The economy; made at its first use, from what the store holds then.</summary>
    protected DataManager Economy => _economy ??= Start();

    /// <summary>Loads the scene anew, as after a rebirth or a change of slot.</summary>
    protected DataManager Start(Action<DataManager>? setUp = null)
    {
        var economy = new DataManager
        {
            swords = Ids("sword"), shields = Ids("shield"), armors = Ids("armor"), bowIds = Ids("bow"), bows = new Sprite?[31],
            dropRewardSettings = new DropRewardSettings(),
        };
        setUp?.Invoke(economy);
        Open(new SceneObject("DataManager") { Components = { economy } });
        return _economy = economy;
    }

    /// <summary>Answers the draws to come. <see cref="Drawn"/> tells what was asked.</summary>
    protected void Draws(params double[] answers) => Chance.Source = new Watched(new ScriptedChance(answers), Drawn);

    /// <summary>The draws so far: "5..9" for a whole number, "f" for a fraction.</summary>
    protected List<string> Drawn { get; } = [];

    /// <summary>A database whose one perk gives so much of an effect, and is owned at level 1.</summary>
    protected static PrestigePerkDatabaseSO Perk(PrestigePerkEffectKey key, int value)
    {
        Logic.SetPrestigePerkLevel("perk", 1);
        return new PrestigePerkDatabaseSO { perks = [new PrestigePerkSO { ID = "perk", EffectKey = key, EffectValue = value }] };
    }

    private static string[] Ids(string stem) => [.. Enumerable.Range(0, 31).Select(i => $"{stem}{i}")];

    private sealed class Watched(ScriptedChance script, List<string> drawn) : IChanceSource
    {
        public int Next(int low, int high)
        {
            drawn.Add($"{low}..{high}");
            return script.Next(low, high);
        }

        public float NextFloat()
        {
            drawn.Add("f");
            return script.NextFloat();
        }
    }
}
