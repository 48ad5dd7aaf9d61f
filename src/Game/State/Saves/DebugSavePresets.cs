using static Dunmere.SaveState.SlotState;

namespace Dunmere;

/// <summary>The saves that ship with the game, as they are authored.</summary>
public sealed class DebugSavePresets
{
    private const string File = "settings/debug_saves.json";

    /// <summary>What every hero has once his story has begun.</summary>
    private static readonly Dictionary<string, int> Started = new()
    {
        ["SlotActivated"] = 1, ["FirstTime"] = 1, ["MAgicarrOld"] = 25, ["MAgicarrOldPoint"] = 5, ["BowIconIndex"] = -1,
        // Their points are counted as skills cost today: nothing is to be refunded.
        ["FreezeActivationCostMigrationVersion"] = 1,
    };

    public List<Preset> saves = [];

    /// <summary>Turns them into snapshots, as if a tester had made them.</summary>
    public static DebugSaveSlotsConfig Load()
    {
        var config = new DebugSaveSlotsConfig();
        foreach (var preset in Read()?.saves ?? [])
            config.AddSnapshot(DebugSaveSnapshotService.CreateSnapshot(
                DebugSaveSnapshotService.BuildCloudPayload(new SaveState { slots = [Hero(preset)] }, [Perks(preset)])));
        return config;
    }

    /// <summary>None while the file has a mistake. Read at the start already: who opens the developer panel needs them at once.</summary>
    public static DebugSavePresets? Read() => AssetFiles.ReadOrNone<DebugSavePresets>(File, static presets => presets.CheckEntries());

    private void CheckEntries()
    {
        // At the start the economy isn't there yet: what he owns is checked when the saves are needed.
        var economy = DataManager.instance;
        foreach (var (i, preset) in saves.Index())
        {
            Check(preset.entries, ScalarIntKeys, "entry of a save");
            Check(preset.skills, economy?.skillCatalogV2?.skills.Select(skill => skill.id), "skill");
            Check(preset.looks, economy?.glamourConfig?.items.Select(look => look.id), "look");
            Check(preset.perks, economy?.prestigePerkDatabase?.perks.Select(perk => perk.ID), "perk");

            void Check(Dictionary<string, int> given, IEnumerable<string>? known, string what)
            {
                // A list without anything has a mistake of its own.
                if (known?.Any() is true && given.Keys.Except(known).FirstOrDefault() is { } unknown)
                    throw new InvalidDataException($"assets/{File}: saves[{i}] has '{unknown}', which is no {what}.");
            }
        }
    }

    /// <summary>A whole slot, so that nothing of the hero who was there before stays.</summary>
    private static SaveState.SlotState Hero(Preset preset)
    {
        var (hero, documents) = (new SaveState.SlotState(), preset.Documents);
        foreach (var name in ScalarIntKeys) hero.AddInt(name, preset.entries.GetValueOrDefault(name, Started.GetValueOrDefault(name)));
        foreach (var range in IntRanges)
            for (var i = 0; i < range.count; i++)
                hero.AddInt(range.GetKey(i), range.prefix.StartsWith("tutorial", StringComparison.Ordinal) ? 1 : 0);
        foreach (var name in ScalarStringKeys) hero.AddString(name, documents.GetValueOrDefault(name));
        foreach (var name in ScalarFloatKeys) hero.AddFloat(name, 0);
        return hero;
    }

    private static CloudSaveEntry Perks(Preset preset) =>
        CloudSaveSerializer.CreateStringEntry(Logic.GetPrestigePerkCloudEntryKey(""), Json.Write(new PrestigePerkSaveData
        {
            currency = preset.entries.GetValueOrDefault("PrestigeCurrency"),
            perks = [.. preset.perks.Select(perk => new PrestigePerkLevelData { id = perk.Key, level = perk.Value })],
        }));

    /// <summary>A hero with all that he owns.</summary>
    public sealed class Preset
    {
        /// <summary>The entries of his save that differ from 0.</summary>
        public Dictionary<string, int> entries = [];

        /// <summary>What he has learned, collected and bought: the level of each, as a save counts it.</summary>
        public Dictionary<string, int> skills = [], looks = [], perks = [];

        internal Dictionary<string, string> Documents => new()
        {
            ["SkillV2State"] = Json.Write(new SkillV2State
            {
                skills = [.. skills.Select(skill =>
                    new SkillV2Entry { id = skill.Key, level = skill.Value, unlockedInRun = true, activeInRun = true })],
            }),
            ["GlamourJson"] = Json.Write(new GlamourSaveData
            {
                items = [.. looks.Select(look => new GlamourItemState { id = look.Key, level = look.Value })],
            }),
        };
    }
}
