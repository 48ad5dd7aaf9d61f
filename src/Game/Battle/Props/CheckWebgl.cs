namespace Dunmere;

/// <summary>
/// A mark on scene objects, which does nothing by itself. No scene has one: only the staging tool knows the name, and takes it off
/// what it borrows.
/// </summary>
public sealed class CheckWebgl : Component;
