namespace Dunmere;

/// <summary>The way by which the game shows ads and pays what they promised.</summary>
public sealed partial class DunmereAdActions : Component
{
    public static DunmereAdActions? Instance { get; private set; }

    /// <summary>A request is under way.</summary>
    public bool IsBusy => false;

    public bool HasReward(string rewardName) => false;

    /// <summary>Shows an ad for a reward; afterwards its grant or its cancel handler runs. False when none can be shown.</summary>
    public bool RequestReward(string rewardName, string placement) => false;
}
