namespace Dunmere.StandIns;

/// <summary>A sheet on which nothing is charged takes the place of the store.</summary>
public sealed class StoreStandIn : Subsystem;
