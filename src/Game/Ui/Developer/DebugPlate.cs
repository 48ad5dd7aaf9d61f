/*
 * Shows two columns of Logic values in a popup, each line with the value's name in the code. Show
 * opens the popup and fills both labels through ManualUpdate. The texts are snapshots, so they
 * follow later changes only when ManualUpdate is called again.
 */
namespace Dunmere;

/// <summary>The raw values of the hero and the cauldron, for developers.</summary>
public sealed class DebugPlate() : PopupMenu("")
{
    private readonly Label text = new() { Name = "HeroValues", Size = 28, Align = Align.Start, Width = 380 };
    private readonly Label text2 = new() { Name = "OtherValues", Size = 28, Align = Align.Start, Width = 460 };

    public override void Show()
    {
        Frame.Panel.TitleText = "Values";
        base.Show();
        ManualUpdate();
    }

    public void ManualUpdate()
    {
        text.Text = Lines(
            Line(Logic.ATKarrN), Line(Logic.DEFarrN), Line(Logic.HParrN), Line(Logic.ATK), Line(Logic.ATKMagic), Line(Logic.DEF),
            Line(Logic.DEFMagic), Line(Logic.HP), Line(Logic.HPMagic), Line(Logic.XP), Line(Logic.XParrN), Line(Logic.XParrOld));
        // The last line names its value by hand, or the division would stand in the label too.
        text2.Text = Lines(
            Line(Logic.Magic), Line(Logic.MagicarrN), Line(Logic.MagicPointarrN), Line(Logic.MAgicarrOld), Line(Logic.MAgicarrOldPoint),
            Line(Logic.MagicPot), Line(Logic.SkillPointsUnlocked), Line(Logic.SkillPointsTotal), Line(Logic.SkillPoints),
            Line(Logic.Level), Line(Logic.Step), Line(Logic.Time / 60, "Logic.Time"));
    }

    protected override Widget Content() => new Row { Gap = 40, Padding = (12, 16, 12, 0), Children = { text, text2 } };

    private static string Lines(params string[] lines) => string.Join('\n', lines);

    /// <summary>
    /// The compiler passes the source text of the argument as the name: Line(Logic.HP) with a value
    /// of 120 gives "Logic.HP 120".
    /// </summary>
    private static string Line(object value, [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(value))] string name = "") =>
        string.Create(CultureInfo.InvariantCulture, $"{name} {value}");
}
