/*
 * Lines up three icon buttons, each tied to a static handler that calls Click and then asks a
 * manager for the rating menu, the leaderboard or the achievements; where that manager is missing,
 * nothing opens.
 */
namespace Dunmere;

/// <summary>The buttons at the top of the hub: rate the game, see the leaderboard and the achievements.</summary>
public sealed class TopButtonsPlate : Row
{
    public TopButtonsPlate() : base("TopButtonsPlate")
    {
        Gap = 16;
        // Appears once LevelItemAvailable is 2 or more, and can be pressed only while Logic.Rated
        // is false.
        Children.Add(new Button
        {
            Name = "Rate", Icon = Icons.Get("star"), Click = BT_Rate,
            ShowWhen = static () => Logic.LevelItemAvailable > 1,
            EnableWhen = () => !Logic.Rated,
        });
        Children.Add(new Button { Name = "Score", Icon = Icons.Get("podium"), Click = BT_Score });
        Children.Add(new Button { Name = "Awards", Icon = Icons.Get("trophy"), Click = BT_Awards });
    }

    private static void BT_Rate()
    {
        DataManager.instance?.Click();
        MenuManager.instance.Alive()?.rateMenu?.Show();
    }

    private static void BT_Score()
    {
        DataManager.instance?.Click();
        SocialManager.instance?.ShowLeaderboard();
    }

    private static void BT_Awards()
    {
        DataManager.instance?.Click();
        SocialManager.instance?.ShowAchievements();
    }
}
