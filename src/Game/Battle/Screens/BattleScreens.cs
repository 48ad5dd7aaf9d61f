namespace Dunmere;

/// <summary>What the player sees of a battle, and of its end.</summary>
internal sealed class BattleScreens : IScreenSet
{
    public void AddTo(ScreenStack screens, MenuManager menus)
    {
        menus.gameMenu = screens.Add(ScreenLayer.Ground, new GameMenu());
        menus.loseMenu = screens.Add(ScreenLayer.BattleEnd, new LoseMenu());
        menus.winMenu = screens.Add(ScreenLayer.BattleEnd, new WinMenu());
        menus.arenaWinMenu = screens.Add(ScreenLayer.BattleEnd, new ArenaWinMenu());
        menus.rewardMenu = screens.Add(ScreenLayer.Rewards, new RewardMenu());
    }
}
