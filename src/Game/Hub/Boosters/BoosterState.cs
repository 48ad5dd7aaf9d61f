namespace Dunmere;

public enum BoosterState
{
    Ready,
    Cooling,

    /// <summary>Rested or not: a use would give nothing yet.</summary>
    Useless,

    /// <summary>In force by the clock.</summary>
    Running,

    /// <summary>In force for some battles, or bought for good.</summary>
    Held,
}
