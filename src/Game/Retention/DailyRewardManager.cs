/*
 * Keeps the component created last in a static field, so that other code can reach the track
 * through instance without a reference of its own.
 */
namespace Dunmere;

/// <summary>The track of daily rewards.</summary>
public partial class DailyRewardManager : Component
{
    private static DailyRewardManager? _instance;

    public static DailyRewardManager? instance => _instance.Alive();

    public event Action? OnStateChanged { add { } remove { } }
    public event Action<int>? OnDayClaimed { add { } remove { } }

    protected override void OnCreated() => _instance = this;

    public bool IsClaimableFree() => false;
    public bool IsClaimablePremium() => false;
}
