using System.Text.RegularExpressions;

namespace Dunmere.Tests;

/// <summary>
/// What can't be read changes nothing that is stored. A player who has everything starts on settings with a slip in one file, and again
/// when it is mended. Then his whole save is the one that he would have without the slip.
/// </summary>
public sealed class KeptThroughSlipsTests(SpoiltSettings settings) : GameTest, IClassFixture<SpoiltSettings>
{
    private const string Misspelt = "_misspelt";

    private static readonly DateTime LastPlayed = new(2026, 1, 7, 23, 40, 0), Mended = new(2026, 1, 8, 9, 0, 0);

    /// <summary>What he has after each of two starts without a slip, by the time of the first.</summary>
    private static readonly Dictionary<DateTime, Dictionary<string, Preference>[]> Unharmed = [];
    private static Dictionary<string, Preference>? _player;

    public static TheoryData<string> Files => [.. AssetFiles.List("settings", "*.json")];

    /// <summary>Those that name what is told apart in them.</summary>
    public static TheoryData<string> Catalogues =>
        [.. AssetFiles.List("settings", "*.json").Where(file => NamesIn(AssetFiles.ReadText(file)).Any())];

    [Theory]
    [MemberData(nameof(Files))]
    public void A_file_that_cannot_be_read_at_a_days_first_start_costs_nothing(string file) =>
        CostsNothing(file, text => text + "\n<<?", LastPlayed.AddMinutes(25));

    [Theory]
    [MemberData(nameof(Catalogues))]
    public void Misspelt_names_cost_nothing(string file) =>
        CostsNothing(file, text => NamesIn(text).Aggregate(text, (slip, name) => slip.Replace($"\"{name}\"", $"\"{name}{Misspelt}\"")),
            LastPlayed.AddMinutes(5));

    private static IEnumerable<string> NamesIn(string text) =>
        Regex.Matches(text, @"(?<=""(?:id|ID|name|questId|setId|trackId|timerName|productId)"": "")[^""]+").Select(m => m.Value).Distinct();

    private void CostsNothing(string file, Func<string, string> slip, DateTime start)
    {
        _player ??= PlayerWithEverything();
        if (!Unharmed.TryGetValue(start, out var unharmed))
        {
            var first = SaveAfter(_player, start);
            Unharmed[start] = unharmed = [first, SaveAfter(first, Mended)];
        }
        settings.Spoil(file, slip);
        var harmed = SaveAfter(_player, start);
        settings.Mend(file);
        // From the same save, the next start makes the same.
        if (Differences(harmed, unharmed[0], entry => entry.ToString()).Any())
            Assert.Empty(Differences(SaveAfter(harmed, Mended), unharmed[1], Comparable));
    }

    private Dictionary<string, Preference> SaveAfter(Dictionary<string, Preference> save, DateTime now)
    {
        Start(save, now);
        return new(Prefs.Store.Entries);
    }

    private static IEnumerable<string> Differences(Dictionary<string, Preference> harmed, Dictionary<string, Preference> unharmed,
        Func<Preference, string> textOf) =>
        from key in harmed.Keys.Union(unharmed.Keys)
        let texts = (Harmed: textOf(harmed.GetValueOrDefault(key)), Unharmed: textOf(unharmed.GetValueOrDefault(key)))
        where texts.Harmed != texts.Unharmed
        select $"{key}: {texts.Harmed} instead of {texts.Unharmed}";

    /// <summary>
    /// Two things may differ: the hour at which a day's quests and gift began, and what a misspelt name has brought beside the player's
    /// own things, for it looks like something new.
    /// </summary>
    private static string Comparable(Preference entry)
    {
        var text = Regex.Replace(entry.ToString(), @"(?<=Ticks"":)\d+", ticks => $"{long.Parse(ticks.Value) / TimeSpan.TicksPerDay}");
        return Regex.Replace(text, $@",?(\{{""id"":""\w+{Misspelt}""[^}}]*\}}|""\w+{Misspelt}"")", "");
    }

    private HeadlessHost Start(IEnumerable<KeyValuePair<string, Preference>> save, DateTime now)
    {
        var store = new PreferenceStore();
        foreach (var (key, entry) in save) store.Set(key, entry);
        // Killed: the old scene writes nothing more.
        Prefs.Store = new();
        GameLoop.Reset();
        (Prefs.Store, AssetFiles.Root, Chance.Source, Log.ToConsole) = (store, settings.Root, new SeededChance(1), false);
        var game = new HeadlessHost(640, 360, now) { FrameSeconds = 0.1 };
        Phone.StartGame();
        return game.Until(() => MenuManager.IsFirstInteractiveReady).Wait(0.2);
    }

    /// <summary>In his sixth life: all looks, perks and skills, a full board, running runes, quests half done, six gifts.</summary>
    private Dictionary<string, Preference> PlayerWithEverything()
    {
        var game = Start(DebugSavePayload.TryRead(DebugSavePresets.Load().Slots[2].payload, out _)!, LastPlayed.AddDays(-5));
        (Logic.Coins, Logic.Crystals, Logic.PrestigeCurrency, Logic.SkillPoints, Logic.SkillPointsTotal) = (100_000, 100_000, 500, 40, 40);
        foreach (var skill in Economy.skillCatalogV2!.skills)
            if (SkillPopupMenu.CanActivate(skill.legacyIndex)) SkillPopupMenu.TryToggleSkillActive(skill.legacyIndex);
        Assert.True(Economy.AreAllSkillsActivatedForKillOverflow());
        foreach (var look in GlamourSystem.GetAllItems())
        {
            GlamourSystem.ApplyDrop(look);
            GlamourSystem.Equip(look.id, raiseEvent: false, notifyPresentation: false);
        }
        Assert.True(Economy.ClaimGlamourSetRewards(GlamourSystem.Config!.collectionSets[0].id));
        foreach (var perk in PrestigeManager.Instance!.Database!.perks) PrestigeManager.Instance.TryUpgrade(perk.ID);
        foreach (var type in Enum.GetValues<LootItemType>())
            for (var i = 0; i < 8; i++) Economy.AddChest(Gear(type, 1000 + 100 * i, i % 4, "atk_coef", 1.5f));
        foreach (var potion in Economy.potionCatalog!.definitions) Economy.AddChest(DataManager.CreatePotionLootItem(potion.id, 60));
        for (var day = 0; day < 6; day++)
        {
            if (day > 0) game.Time.Advance(TimeSpan.FromDays(1));
            game.Wait(6);
            Assert.True(DailyRewardManager.instance!.ClaimFree());
        }
        foreach (var booster in Booster.All) booster.Use(Hub, Economy);
        var quests = Scenes.Find<QuestManager>()!;
        foreach (var goal in quests.DailyQuests.Concat(quests.WeeklyQuests).SelectMany(quest => quest.progress).ToArray())
            QuestEventBus.Raise(goal.eventKey, goal.requiredAmount / 2);
        return new(Prefs.Store.Entries);
    }
}

/// <summary>The assets in a folder of their own, where one file of the settings at a time can be spoilt.</summary>
public sealed class SpoiltSettings : IDisposable
{
    private readonly string _shipped = AssetFiles.PathOf("");
    private string? _spoilt;

    public SpoiltSettings()
    {
        foreach (var folder in Directory.GetDirectories(_shipped))
            if (Path.GetFileName(folder) != "settings") Directory.CreateSymbolicLink(Path.Combine(Root, Path.GetFileName(folder)), folder);
        Directory.CreateDirectory(Path.Combine(Root, "settings"));
        foreach (var file in AssetFiles.List("settings")) Mend(file);
    }

    public string Root { get; } = Directory.CreateTempSubdirectory().FullName;

    /// <summary>Also mends what a test that has failed left behind.</summary>
    public void Spoil(string file, Func<string, string> change)
    {
        if (_spoilt is not null) Mend(_spoilt);
        File.WriteAllText(Path.Combine(Root, _spoilt = file), change(File.ReadAllText(Path.Combine(_shipped, file))));
    }

    public void Mend(string file) => File.Copy(Path.Combine(_shipped, file), Path.Combine(Root, file), overwrite: true);

    public void Dispose() => Directory.Delete(Root, recursive: true);
}
