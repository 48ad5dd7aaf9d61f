namespace Dunmere;

public sealed partial class DunmereAdActions
{
    public enum Transition { Next, Restart, Exit }

    /// <summary>An ad's reward is being paid right now.</summary>
    public static bool IsProcessingRewardedGift { get; private set; }

    /// <summary>Goes on with a transition, after an ad when one is due.</summary>
    public static void ContinueAfterInterstitial(Transition transition, string placement)
    {
        if (transition == Transition.Restart) DunmereRewardActions.Restart();
        else if (transition == Transition.Exit) MenuManager.instance.Alive()?.StartMenuPlay();
    }
}
