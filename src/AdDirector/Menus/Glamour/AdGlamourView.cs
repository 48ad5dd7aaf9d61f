/*
 * Fills the parts that the views of a look have in common. A subclass calls Fill with the
 * presenter, the definition and the state; Fill remembers the first two, has FindParts look up
 * missing parts and writes icon, texts and copy progress. A missing definition or state gives
 * empty texts and no progress.
 */
using SkiaSharp;

namespace AdDirector;

/// <summary>What the card and the popup of a look both show. Parts that are left empty are found by name, in any case.</summary>
public abstract class AdGlamourView : Component
{
    public Image? icon;
    public Label? nameLabel, levelLabel, rarityLabel, statLabel, glamourProgressLabel;
    public Bar? glamourProgressSlider;
    public SceneObject? equippedRoot;

    protected DunmereAdGlamourPresenter? Presenter { get; private set; }
    protected DunmereAdGlamourDefinition? Definition { get; private set; }

    /// <summary>
    /// Levels are stored from 0 and shown from 1: a stored 0 reads "Lv.1". A look that isn't owned
    /// has no level text.
    /// </summary>
    public static string BuildLevelText(DunmereAdGlamourItemState? state) => state is { IsOwned: true } ? $"Lv.{state.level + 1}" : "";
    public static string BuildRarityText(DunmereAdGlamourDefinition? definition) => definition?.rarity.Label() ?? "";

    /// <summary>
    /// At least 1, even for an unknown level, because Fill divides by it.
    /// </summary>
    public static int ResolveCopiesToNext(DunmereAdGlamourDefinition? definition, int level) =>
        Math.Max(definition?.LevelAt(level)?.copiesToNext ?? 1, 1);

    protected SceneObject? Part(params string[] names) => Object.NamedInAnyCase(names);

    protected virtual void FindParts()
    {
        icon ??= Part("icon").Picture();
        nameLabel ??= Part("Name") as Label;
        levelLabel ??= Part("Level") as Label;
        rarityLabel ??= Part("rarity") as Label;
        statLabel ??= Part("stat") as Label;
        // Found by its type and not by a name: the first bar counts.
        glamourProgressSlider ??= Object.First<Bar>();
        glamourProgressLabel ??= Part("Progress") as Label;
        equippedRoot ??= Part("equiped", "equipped");
    }

    protected void Fill(DunmereAdGlamourPresenter? presenter, DunmereAdGlamourDefinition? definition, DunmereAdGlamourItemState? state)
    {
        (Presenter, Definition) = (presenter, definition);
        FindParts();
        icon?.Sprite = DunmereAdGlamourVisualResolver.ResolveIcon(definition);
        icon?.Colour = definition?.iconColor ?? SKColors.White;
        // Hidden without a sprite, so that no blank image is left on the view.
        icon.Show(icon?.Sprite is not null);
        nameLabel?.Text = definition?.displayName ?? "";
        levelLabel?.Text = BuildLevelText(state);
        rarityLabel?.Text = BuildRarityText(definition);

        var isOwned = state is { IsOwned: true };
        var needed = ResolveCopiesToNext(definition, state?.level ?? 0);
        // Surplus copies are cut off: with 5 needed, 7 owned show as 5/5 and a full bar, 2 as 2/5
        // and 0.4.
        var copies = isOwned ? Math.Clamp(state!.copies, 0, needed) : 0;
        glamourProgressSlider.Show(isOwned);
        glamourProgressSlider?.Value = (float)copies / needed;
        glamourProgressLabel.ShowText(isOwned ? $"{copies}/{needed}" : "");
    }
}

public static class DunmereAdGlamourVisualResolver
{
    /// <summary>
    /// The definition's own icon goes first; the lookup by VisualId is only the fallback.
    /// </summary>
    public static Sprite? ResolveIcon(DunmereAdGlamourDefinition? definition) =>
        definition?.icon ?? DunmereAdLootIconResolver.Find(definition?.VisualId);
}
