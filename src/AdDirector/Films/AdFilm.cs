namespace AdDirector;

/// <summary>A video that ships with the tool. Its plan, or else its recording, names its stages.</summary>
public sealed record AdFilm(string Name, string? PlanFile = null, string? RecordingFile = null)
{
    public static IReadOnlyList<AdFilm> All { get; } =
    [
        new("comeback", PlanFile: "staging/comeback.plan.json"),
        new("skills", RecordingFile: "staging/skills.recording.json"),
    ];

    /// <summary>Reads all that the stages are made of, so that a mistake is told before anything is shown.</summary>
    /// <returns>The music of each fight, by its scene.</returns>
    public static Dictionary<string, SoundClip> DefineStages()
    {
        AdWardrobe.Open();
        var catalog = new DunmereAdCatalog
        {
            actors =
            [
                new("hero", new Template("Hero", AdFigure.CreateHero)),
                .. AdFigure.ReadAll().Select(figure => new DunmereAdPrefabEntry(figure.Key, new Template(figure.Key, figure.Value.Create))),
            ],
            panels = [new(AdFightHud.PanelId, new Template("Hud", AdFightHud.Create))],
            rarityPanels = AdMenuCatalog.Frames,
            itemIcons = AdMenuCatalog.Icons,
            vfx = [.. AdFightEffects.Effects, .. AdMenuCatalog.Effects, .. AdTapMark.Effects],
            audio = [.. AdFightEffects.Audio, .. AdMenuCatalog.Audio],
        };
        AdMenuStages.Define(catalog);
        var music = new Dictionary<string, SoundClip>();
        Define("RaidStage", "raid", AdFightStage.Define);
        Define("RematchStage", "rematch", AdFightStage.Define);
        Define("AmbushStage", "ambush", AdFightStage.Define);
        Define("DuelStage", "duel", AdDuelStage.Define);
        return music;

        void Define(string scene, string file, Action<string, AdFight, DunmereAdCatalog> define)
        {
            var fight = AdFight.Read(file, catalog);
            music[scene] = new SoundClip("music-" + fight.music);
            define(scene, fight, catalog);
        }
    }
}
