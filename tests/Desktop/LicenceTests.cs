/*
 * Runs the publishing targets on a tiny project with one made-up package, in a real msbuild
 * process, and looks at the licence text that comes out. Each case writes the package, the table
 * of known licences and the project into the test's data folder. A package without a usable
 * licence has to break the build, with its name in the message.
 */
using System.Diagnostics;

namespace Dunmere.Desktop.Tests;

/// <summary>What the build does with the licence of a package when the game is published.</summary>
public sealed class LicenceTests : EngineTest
{
    private readonly string _folder = Directory.CreateDirectory(Platform.DataFolder).FullName;

    [Theory]
    [InlineData("LICENSE.md", "", "Take it.")]
    [InlineData("readme.md", "<license type=\"expression\">MIT</license><authors>Ann</authors>",
        "Copyright (c) Ann\n\nMIT License\n\nDo \"it\".\n")]
    [InlineData("readme.md", "<license type=\"expression\">Unheard-of</license><authors>Ann</authors>", null)]
    [InlineData("readme.md", "<authors>Ann</authors>", null)]
    public void A_package_is_passed_on_with_its_licence_or_not_at_all(string file, string about, string? licence)
    {
        Write($"packages/thing/1.0/{file}", "Take it.");
        Write("packages/thing/1.0/thing.nuspec", $"<package xmlns=\"any\"><metadata><id>Thing</id>{about}</metadata></package>");
        Write("artifacts/fonts/licences/texts.json", """
            {"MIT": {"name": "MIT", "licenseText": "MIT License\n\nCopyright (c) <year> <copyright holders>\n\nDo \"it\"."}}
            """);
        Write("game.proj", $"""
            <Project>
              <Import Project="{AssetFiles.PathOf("../build/publishing/Publishing.targets")}" />
              <ItemGroup>
                <PassedOn Remove="@(PassedOn)" />
                <ResolvedFileToPublish Include="thing.dll" NuGetPackageId="Thing" NuGetPackageVersion="1.0" />
              </ItemGroup>
              <Target Name="ComputeResolvedFilesToPublishList" />
            </Project>
            """);

        using var build = Process.Start(new ProcessStartInfo("dotnet",
            [
                "msbuild", "game.proj", "-nologo", "-t:ComputeResolvedFilesToPublishList", "-p:_IsPublishing=true",
                "-p:NuGetPackageRoot=packages/", "-p:ArtifactsPath=artifacts", "-p:IntermediateOutputPath=obj/",
            ])
        {
            WorkingDirectory = _folder, RedirectStandardOutput = true,
            // In Turkish, a small I has its dot and a large one has none: they are two letters.
            Environment = { ["LC_ALL"] = "tr_TR.UTF-8" },
        })!;
        // Read to its end before the wait, since a full pipe would stop the build for good.
        var said = build.StandardOutput.ReadToEnd();
        build.WaitForExit();

        // Both sides are true for a refused package, and both false for one that is passed on.
        Assert.Equal(licence is null, build.ExitCode != 0);
        if (licence is null) Assert.Contains("'Thing' has no licence", said);
        else Assert.Equal(licence, File.ReadAllText(Path.Combine(_folder, "obj/licences/Thing.txt")));
    }

    private void Write(string file, string text)
    {
        var path = Path.Combine(_folder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
