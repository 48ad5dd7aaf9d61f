namespace AdDirector;

/// <summary>
/// The builds and rewards of assets/staging. Each reading gives new objects; a mistake is thrown with its file and field.
/// </summary>
public static class AdBuilds
{
    public static DunmereAdBuildSnapshot Read(string name)
    {
        var file = $"staging/builds/{name}.json";
        var build = AssetFiles.Read<DunmereAdBuildSnapshot>(file);
        Check(build.stats.hp > 0, file, "stats.hp", "must be above 0");
        var (worn, visual) = (build.equipped, build.heroVisual);
        (string Field, string? Id)[] drawn =
        [
            ("equipped.weapon.itemId", worn.WeaponItemId),
            ("equipped.armor.itemId", worn.ArmorItemId),
            ("equipped.shieldItem.itemId", worn.ShieldItemId),
            ("equipped.bow.itemId", worn.bow.itemId),
            ("heroVisual.hairId", visual.hairId),
            ("heroVisual.helmetId", visual.helmetId),
            ("heroVisual.capeId", visual.capeId),
            ("heroVisual.beardId", visual.beardId),
            ("heroVisual.glassesId", visual.glassesId),
        ];
        foreach (var (field, id) in drawn) CheckDrawn(id, file, field);
        // Who has found looks was in the hall, whose first collection grows with the game's catalogue.
        if (build.glamour.unlockedIds.Length > 0)
            build.glamour.unlockedIds = [.. FirstCollection().Union(build.glamour.unlockedIds)];
        return build;
    }

    public static DunmereAdMenuRewardSequence ReadRewards(string name)
    {
        var file = $"staging/rewards/{name}.json";
        var sequence = AssetFiles.Read<DunmereAdMenuRewardSequence>(file);
        foreach (var (i, reward) in sequence.rewards.Index())
        {
            if (reward!.IsGear) CheckDrawn(reward.itemId, file, $"rewards[{i}].itemId");
            foreach (var (k, content) in reward.rewards.Index())
                if (content!.IsGear) CheckDrawn(content.itemId, file, $"rewards[{i}].rewards[{k}].itemId");
        }
        return sequence;
    }

    private static IEnumerable<string> FirstCollection() => new DunmereAdGlamourPresenter()
        .InitialCollection(DunmereAdGlamourConfigReader.ReadDefinitions(AdWardrobe.ReadGlamourConfig()));

    /// <summary>A misspelt id would leave the hero bare, in silence. It can be told only once the wardrobe is open.</summary>
    private static void CheckDrawn(string? id, string file, string field) => Check(
        id.IsBlank() || IconCollection.Active is not { } icons || icons.Find(id) is not null, file, field,
        $"\"{id}\" is not in the wardrobe");

    private static void Check(bool holds, string file, string field, string mistake)
    {
        if (!holds) throw new InvalidDataException($"assets/{file}: {field} {mistake}.");
    }
}
