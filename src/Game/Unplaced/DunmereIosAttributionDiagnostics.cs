namespace Dunmere;

/// <summary>The place of the attribution checks of a phone on which there are any; elsewhere it does nothing.</summary>
public sealed class DunmereIosAttributionDiagnostics : Component;
