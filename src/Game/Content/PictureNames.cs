namespace Dunmere;

/// <summary>
/// A picture may wait for a name that nothing has yet. A name without a picture shows the default one, and is told: mostly it is
/// misspelt.
/// </summary>
internal static class PictureNames
{
    /// <param name="place">The file and the list with the pictures.</param>
    /// <param name="used">The names, each after what has it: the file and the field.</param>
    public static void Check(string place, IEnumerable<string> pictured, IEnumerable<(string User, string Name)> used)
    {
        var (pictures, names) = (pictured.ToHashSet(), used.Where(static use => use.Name.Length > 0).DistinctBy(use => use.Name).ToList());
        var idle = pictures.Except(names.Select(use => use.Name)).FirstOrDefault();
        foreach (var (user, name) in names)
        {
            if (pictures.Contains(name)) continue;
            AssetFiles.Report(idle is null
                ? $"{user} is '{name}', which has no picture in assets/{place}."
                : $"assets/{place} has a picture for '{idle}', which nothing is called, and none for '{name}'.");
        }
    }
}
