namespace Dunmere;

/// <summary>Hears of the hero's death and decides what becomes of the battle.</summary>
public sealed class Restart : Component
{
    private bool _finished;

    /// <summary>He has died. The first time he may be brought back, when he came far enough.</summary>
    public void ToMenu()
    {
        if (Universe.instance is { Outcome: not BattleOutcome.Open }) return;
        DataManager.RuntimePlayerLost = true;
        BattleEarnings.Keep(Logic.Step + 1);
        if (_finished || Universe.instance is not { canResurrect: true } || MenuManager.instance.Alive() is not { } menus)
        {
            Logic.Step++;
            Universe.instance?.Lose();
            return;
        }
        _finished = true;
        menus.loseMenu.Show();
    }
}
