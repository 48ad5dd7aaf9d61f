/*
 * Builds the economy from the files in assets/settings and checks those where a legal value could
 * still do harm. Authored reads drops and skills first, then fills the remaining fields in one
 * initializer. CheckDrops, CheckSkills and CheckPotions are handed to the reader along with their
 * files. The first two throw an InvalidDataException at the first mistake, so further mistakes
 * show up only once that one is mended.
 */
namespace Dunmere;

/// <summary>The economy as its designers have set it in assets/settings.</summary>
public sealed partial class DataManager
{
    /// <summary>
    /// Used for reading and for the error text, so that a message names the file that was read.
    /// </summary>
    private const string PotionsFile = "settings/potions.json";

    /// <summary>An economy with all that is authored. A mistake in a file names the file and the field.</summary>
    public static DataManager Authored()
    {
        // Drops, skills and bows are read ahead of the initializer. The bows are needed twice
        // there: as ids, and for the length of the sprite array, which has one empty place for
        // each id.
        var drops = AssetFiles.ReadOrDefault<DropRewardSettings>("settings/drops.json", CheckDrops);
        var skills = AssetFiles.ReadOrNone<SkillCatalogSO>("settings/skills.json", CheckSkills);
        var bows = GearArt.IdsOf(LootItemType.Bow);
        return new()
        {
            soundClickFeedback = new InterfaceSound(Sounds.ButtonUp),
            tutorialShowFeedback = new InterfaceSound(Sounds.Notification),
            dropRewardSettings = drops,
            lootLevelSettings = AssetFiles.ReadOrNone<LootLevelSettings>("settings/stage_loot.json"),
            stageLootLevelSettings = AssetFiles.ReadOrDefault<StageLootLevelSettings>("settings/replay_loot.json"),
            crystalRewardSettings = AssetFiles.ReadOrNone<CrystalRewardSettings>("settings/crystals.json"),
            xpReplaySettings = AssetFiles.ReadOrDefault<ReplayXpPenaltySettings>("settings/replay.json"),
            levels = AssetFiles.ReadOrDefault<LevelsMapAsset>(LevelsMapAsset.File).levels,
            swords = GearArt.IdsOf(LootItemType.Sword),
            shields = GearArt.IdsOf(LootItemType.Shield),
            armors = GearArt.IdsOf(LootItemType.Armor),
            bowIds = bows,
            bows = new Sprite?[bows.Length],
            prestigeEnemyScalingSettings = AssetFiles.ReadOrDefault<PrestigeEnemyScalingSettingsSO>("settings/rebirth_enemies.json"),
            skillPointKillSettings = AssetFiles.ReadOrNone<SkillPointKillSettings>("settings/skill_points.json"),
            skillCatalogV2 = skills,
            // A new game never gave bonuses for learning alone, so the old list takes none away from old saves.
            skills = [.. Enumerable.Range(0, skillCount).Select(_ => new SkillsMap.Skills())],
            prestigePerkDatabase = PrestigePerkDatabaseSO.Authored(),
            boosterUIConfig = AssetFiles.ReadOrDefault<BoosterUIConfig>("settings/boosters.json"),
            boosterCoinPricesConfig = AssetFiles.ReadOrDefault<BoosterCoinPricesConfig>("settings/booster_prices.json"),
            shop = ShopSettings.Authored(),
            // The same file is served as a remote value. Here it stands in for one that a service sends damaged, or not at all.
            progressionOfferSettings = ServedFiles.BoardOffers() is { } offers ? new() { defaults = offers } : null,
            offerSettings = AssetFiles.ReadOrDefault<OfferSettingsSO>("settings/promos.json"),
            potionCatalog = AssetFiles.ReadOrDefault<PotionCatalogSO>(PotionsFile, CheckPotions),
            glamourConfig = GlamourCatalog.Read(),
            skillUpgradePrestigeSettings = AssetFiles.ReadOrDefault<SkillUpgradePrestigeSettingsSO>("settings/skill_levels.json"),
        };
    }

    /// <summary>
    /// The catalogue's ids are lowered because the built-in ones are lower case and KindOf ignores
    /// case: "HP" in the file has to count as "hp".
    /// </summary>
    private static void CheckPotions(PotionCatalogSO catalog) => PictureNames.Check($"{PotionsFile}: {nameof(catalog.definitions)}",
        catalog.definitions.Select(potion => potion.id.ToLowerInvariant()), PotionKinds.Select(kind => ("A potion", kind.Id)));

    /// <summary>Saves know a skill by its place. Under another id it would be a new one, and what was learned lost.</summary>
    private static void CheckSkills(SkillCatalogSO catalog)
    {
        // Place, legacyIndex and id must all carry the same number. If the skills at 2 and 3 are
        // swapped, place 2 finds the legacyIndex 3 and the check throws. New skills therefore go
        // to the end, and none can be taken out of the middle.
        for (var i = 0; i < catalog.skills.Count; i++)
        {
            var (skill, id) = (catalog.skills[i], $"{SkillV2Calculator.LegacyIdStem}{i}");
            if (skill.legacyIndex != i || skill.id != id || skill.MaxLevel == 0)
                throw new InvalidDataException(
                    $"assets/settings/skills.json: skills[{i}] needs the id \"{id}\", the legacyIndex {i} and a level.");
        }
    }

    /// <summary>Legal values that would break the game: endless free rolls, and rolls that give nothing or always the same.</summary>
    private static void CheckDrops(DropRewardSettings drops)
    {
        Check(drops.coinsCosts.Length > 0, nameof(drops.coinsCosts), "is empty, which makes all rolls free");
        Check(drops.crystalsCosts.Length > 0, nameof(drops.crystalsCosts), "is empty, which makes all rolls free");
        // The one profile that may give nothing, so it is excused from the rules on gear and on
        // noneWeight. Its sums are still checked.
        CheckProfile(drops.dropReward, nameof(drops.dropReward), mayBeNothing: true);
        // A lootbox may also pay out in coins, so their weight can stand in for gear. In the other
        // profiles coins don't count as a prize here.
        CheckProfile(drops.lootboxReward, nameof(drops.lootboxReward), coins: drops.lootboxReward.coinsWeight);
        CheckProfile(drops.freeReward, nameof(drops.freeReward));
        CheckProfile(drops.coinsReward, nameof(drops.coinsReward));
        CheckProfile(drops.crystalsReward, nameof(drops.crystalsReward));

        static void CheckProfile(DropRewardSettings.RewardSettings profile, string name, bool mayBeNothing = false, int coins = 0)
        {
            // A bow weight doesn't satisfy this rule: a profile with bows alone is turned down.
            Check(mayBeNothing || profile.swordWeight > 0 || profile.shieldWeight > 0 || profile.armorWeight > 0 || coins > 0, name,
                "has no kind of gear with a weight");
            // The weight must be exactly 0, so a negative one is refused as well.
            Check(mayBeNothing || profile.noneWeight == 0, name,
                "has a noneWeight, so a roll that was paid for or promised can give nothing");
            // Each call covers the weights of one roll. Adding the groups together would refuse
            // files whose single rolls all fit.
            CheckSum(name, profile.noneWeight, profile.coinsWeight, profile.crystalsWeight,
                profile.swordWeight, profile.shieldWeight, profile.armorWeight, profile.bowWeight);
            CheckSum($"{name}.qualities", profile.qualities.Select(q => q.weight));
            // Extras are optional. A profile without them is done here, so checks that apply to
            // every profile belong above this line.
            if (profile.extra is not { } extra) return;
            // What sort of extra comes and which secondary stat it concerns are separate groups,
            // each with a limit of its own.
            CheckSum($"{name}.extra", extra.noneWeight, extra.baseCoefWeight, extra.baseValueWeight, extra.secondaryCoefWeight);
            CheckSum($"{name}.extra", extra.critWeight, extra.leechWeight, extra.burnWeight, extra.healWeight);
        }

        // 0L makes the sum a long, so it can't overflow before it is compared: 2,000,000,000 and
        // 1,000,000,000 give 3,000,000,000 and fail. Negative weights count as 0, lest they hide a
        // sum that is too large. The params sequence takes loose numbers as well as a query.
        static void CheckSum(string field, params IEnumerable<int> weights) => Check(
            weights.Sum(weight => Math.Max(weight, 0L)) <= int.MaxValue, field, $"has weights that add up to more than {int.MaxValue}");

        // Knows only drops.json by name, so checks of other files can't use it.
        static void Check(bool holds, string field, string mistake)
        {
            if (!holds) throw new InvalidDataException($"assets/settings/drops.json: {field} {mistake}.");
        }
    }
}
