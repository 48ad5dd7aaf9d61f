namespace Dunmere;

/// <summary>The way by which the game shows ads and pays what they promised.</summary>
public sealed partial class DunmereAdActions : Component
{
    private static DunmereAdActions? _instance;

    public static DunmereAdActions? Instance => _instance.Alive();

    /// <summary>A request is under way.</summary>
    public bool IsBusy => false;

    protected override void OnCreated() => _instance = this;

    public bool HasReward(string rewardName) => false;

    /// <summary>Shows an ad for a reward; afterwards its grant or its cancel handler runs. False when none can be shown.</summary>
    public bool RequestReward(string rewardName, string placement) => false;

    public void ShowBanner(string placement) { }
    public void HideBanner() { }
}
