namespace Dunmere;

/// <summary>
/// A picture may wait for a name that nothing has yet, and a name without a picture shows the default one. Both at once are one
/// name, misspelt.
/// </summary>
internal static class PictureNames
{
    /// <param name="place">The file and the list with the pictures.</param>
    public static void Check(string place, IEnumerable<string> pictured, IEnumerable<string> used)
    {
        var (pictures, names) = (pictured.ToHashSet(), used.Where(static name => name.Length > 0).ToHashSet());
        if (pictures.Except(names).FirstOrDefault() is { } idle && names.Except(pictures).FirstOrDefault() is { } bare)
            AssetFiles.Report($"assets/{place} has a picture for '{idle}', which nothing is called, and none for '{bare}'.");
    }
}
