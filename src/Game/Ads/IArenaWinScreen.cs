namespace Dunmere;

/// <summary>What the arena's victory screen is told of the ad that doubles its coins.</summary>
public interface IArenaWinScreen
{
    /// <summary>The reward is earned. The ad is still to be seen, so no other request or transition is taken before it is closed.</summary>
    void AdsFeeddbackCollectDouble();

    /// <summary>Nothing came of it: the player may choose again.</summary>
    void BadGift();
}
