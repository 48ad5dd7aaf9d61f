namespace Dunmere;

public enum BoosterState
{
    Ready,
    Cooling,

    /// <summary>In force by the clock.</summary>
    Running,

    /// <summary>In force for some battles, or bought for good.</summary>
    Held,
}
