namespace Dunmere;

public sealed partial class DunmereAdActions
{
    public enum Transition { Next, Restart, Exit }

    /// <summary>Goes on with a transition, after an ad when one is due.</summary>
    public static void ContinueAfterInterstitial(Transition transition, string placement)
    {
        if (transition == Transition.Restart) MenuManager.instance.Alive()?.UnloadActiveBattle();
    }
}
