namespace Dunmere;

/// <summary>What is sold for money, and when it is offered.</summary>
public sealed class StoreSubsystem : Subsystem;
