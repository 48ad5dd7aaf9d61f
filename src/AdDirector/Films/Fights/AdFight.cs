using Dunmere;

namespace AdDirector;

/// <summary>A fight as a file of staging/fights sets it: where, with which build, against whom, and what is said about it.</summary>
public sealed class AdFight
{
    public string world = "", music = "", build = "";

    /// <summary>The key of its headline.</summary>
    public string caption = "";

    public Foe[] foes = [];

    /// <summary>Where the chest stands; nowhere at 0. The hero starts at 0 and runs to the right.</summary>
    public float chest;

    /// <summary>The victory gives way to the game's name.</summary>
    public bool endsFilm;

    public static AdFight Read(string name, DunmereAdCatalog catalog)
    {
        var file = $"staging/fights/{name}.json";
        var fight = AssetFiles.Read<AdFight>(file);
        AdFiles.Check(World.Find(fight.world) is not null, file, "world", $"There is no world '{fight.world}': {World.Names}.");
        AdFiles.Check(AssetFiles.Exists($"music/{fight.music}.txt"), file, "music", $"There is no score '{fight.music}'.");
        AdFiles.CheckBuild(fight.build, file, "build");
        AdFiles.Check(fight.foes.Length > 0, file, "foes", "There are none.");
        foreach (var (i, foe) in fight.foes.Index())
        {
            var isOwn = !foe.id.IsBlank() && foe.id != DunmereAdCombatActor.HeroId && fight.foes.Count(other => other.id == foe.id) == 1;
            AdFiles.Check(isOwn, file, $"foes[{i}].id", "Each foe needs an id of his own.");
            AdFiles.Check(catalog.FindActor(foe.figure) is not null, file, $"foes[{i}].figure", $"There is no figure '{foe.figure}'.");
            AdFiles.Check(foe.at > 0 && (fight.chest == 0 || foe.at < fight.chest), file, $"foes[{i}].at",
                "He must stand between the start and the chest.");
        }
        return fight;
    }

    public sealed class Foe
    {
        public string id = "", figure = "";
        public float at;
        public int hp = 100, attack = 10;

        /// <summary>How the progress bar shows him.</summary>
        public DunmereAdProgressMarkerType marker;
    }
}
