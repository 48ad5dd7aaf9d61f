using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Microsoft.Build.Framework;
using Microsoft.Build.Utilities;

/// <summary>
/// Writes a file with the licence of each package that is passed on with the game: the texts that lie in the package, else those
/// of the licences that it names. One without a licence can't be passed on, and is an error.
/// </summary>
public sealed class WriteLicences : Task
{
    private const string PlaceOfCopyright = "Copyright (c) <year> <copyright holders>\n\n";

    /// <summary>Their names, each with its Version, or with Licence and Copyright where no package tells them.</summary>
    [Required]
    public ITaskItem[] Of { get; set; }

    /// <summary>The folder in which packages are kept.</summary>
    [Required]
    public string Packages { get; set; }

    /// <summary>A file with the texts of common licences.</summary>
    [Required]
    public string Texts { get; set; }

    [Required]
    public string To { get; set; }

    public override bool Execute()
    {
        Directory.CreateDirectory(To);
        foreach (var package in Of)
        {
            var name = package.ItemSpec;
            var text = package.GetMetadata("Version") is { Length: > 0 } version
                ? TextOf(Path.Combine(Packages, name.ToLowerInvariant(), version))
                : Named(package.GetMetadata("Licence"), package.GetMetadata("Copyright"));
            if (text is null) Log.LogError($"'{name}' has no licence that is known here, so it can't be passed on with the game.");
            else File.WriteAllText(Path.Combine(To, name + ".txt"), text);
        }
        return !Log.HasLoggedErrors;
    }

    private string TextOf(string folder)
    {
        var texts = Directory.GetFiles(folder).OrderBy(file => file)
            .Where(file => Regex.IsMatch(Path.GetFileName(file), "^(licen[cs]e|copying|notice|third-?party)",
                RegexOptions.IgnoreCase | RegexOptions.CultureInvariant));
        if (texts.Any()) return string.Join("\n\n", texts.Select(File.ReadAllText));
        var about = XDocument.Load(Directory.GetFiles(folder, "*.nuspec").Single()).Root.Elements().Single();
        return Named(Say("license"), Say("copyright") ?? "Copyright (c) " + Say("authors"));

        string Say(string what) => about.Elements().FirstOrDefault(element => element.Name.LocalName == what)?.Value;
    }

    /// <summary>The text of a licence by its short name, with the copyright before it.</summary>
    private string Named(string licence, string copyright)
    {
        if (string.IsNullOrEmpty(licence) || !File.Exists(Texts)) return null;
        var found = Regex.Match(File.ReadAllText(Texts), $"\"{Regex.Escape(licence)}\": {{[^{{}}]*\"licenseText\": \"((\\\\.|[^\"\\\\])*)\"");
        return found.Success ? $"{copyright}\n\n{Regex.Unescape(found.Groups[1].Value).Replace(PlaceOfCopyright, "")}\n" : null;
    }
}
