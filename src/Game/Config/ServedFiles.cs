namespace Dunmere;

/// <summary>
/// Files that are served like remote documents, but written by themselves, where they can be read. What makes a document count as
/// absent is told with the file and the field, and then there is none: an empty one would have values of its own.
/// </summary>
internal static class ServedFiles
{
    private const string Folder = "settings";

    public static GearOfferRemoteConfig? BoardOffers() =>
        Read<GearOfferRemoteConfig>("board_offers.json", "paid.tiers", DataManager.TryNormalizeGearOfferConfig,
            config => config.paid?.tiers.Select(tier => tier.purchase_name));

    public static DirectGearOfferShopConfig? ShopGear() =>
        Read<DirectGearOfferShopConfig>("shop_gear.json", "tiers", DirectGearOfferShopConfig.TryNormalize,
            config => config.tiers.Select(tier => tier.purchase_name));

    /// <summary>The mistakes that can be found here begin with their field.</summary>
    public static ArenaRemoteConfig? Dungeon() => Read<ArenaRemoteConfig>("dungeon.json", "", DataManager.TryNormalizeArenaConfig);

    public static SupportLootConfig? SupportLoot()
    {
        const string File = "support_loot.json";
        return AssetFiles.ReadOrNone<SupportLootConfig>($"{Folder}/{File}", static config =>
        {
            var ids = new HashSet<string>();
            // Backwards, as of two rules for the same occasion the later one holds.
            for (var i = config.rules.Count - 1; i >= 0; i--)
            {
                var rule = config.rules[i];
                var isTold = false;
                foreach (var (j, reward) in rule.r.Index())
                {
                    var type = reward.r;
                    var mistake = !reward.Normalize() ? $"r: '{type}' is none of gear, coins and crystals."
                        : reward is { r: not "gear", a: 0 } ? "a: There is no amount, so the whole rule gives nothing."
                        : null;
                    if (mistake is null) continue;
                    Tell(File, $"rules[{i}].r[{j}].{mistake}");
                    isTold = true;
                }
                if (isTold) continue;
                if (!rule.Normalize())
                    Tell(File, $"rules[{i}]: It never gives anything. It needs a stage \"l\", a count \"c\" (1 for \"m\": 0) and rewards \"r\".");
                else if (!ids.Add(rule.Id)) Tell(File, $"rules[{i}]: A later rule is for the same occasion and takes its place.");
            }
        });
    }

    private static T? Read<T>(string file, string field, RemoteDocument<T>.Normalizer normalize,
        Func<T, IEnumerable<string>?>? purchases = null) where T : class =>
        AssetFiles.ReadOrNone<T>($"{Folder}/{file}", config =>
        {
            // Beside a tier that nobody can buy, the others are sold all the same.
            foreach (var (i, name) in (purchases?.Invoke(config) ?? []).Index())
                if (!string.IsNullOrWhiteSpace(name) && !DunmerePurchaseGrants.GearOffers.Contains(name.Trim()))
                    Tell(file, $"{field}[{i}].purchase_name: '{name}' is none of {string.Join(", ", DunmerePurchaseGrants.GearOffers)}.");
            if (!normalize(config, out var error))
                throw new InvalidDataException($"assets/{Folder}/{file}: {(field == "" ? "" : field + ": ")}{error}.");
        });

    private static void Tell(string file, string mistake) => AssetFiles.Report($"assets/{Folder}/{file}: {mistake}");
}
