using SkiaSharp;

namespace AdDirector;

/// <summary>One look of the game's catalogue, as the stage knows it.</summary>
public sealed class DunmereAdGlamourDefinition
{
    public string id = "";

    /// <summary>Translated already.</summary>
    public string displayName = "";

    public string spriteId = "";
    public DunmereAdGlamourSlot slot;
    public DunmereAdRewardRarity rarity = DunmereAdRewardRarity.Common;
    public int tier = 1;
    public string statId = "";
    public bool statIsPercent;
    public Sprite? icon;
    public SKColor iconColor = SKColors.White;
    public List<DunmereAdGlamourLevel> levels = [];

    /// <summary>The id under which the hero wears it.</summary>
    public string VisualId => spriteId.Or(id);

    /// <summary>The nearest level that there is.</summary>
    internal DunmereAdGlamourLevel? LevelAt(int level) => levels.Count == 0 ? null : levels[Math.Clamp(level, 0, levels.Count - 1)];

    /// <summary>The bonus at a level: what all levels up to it give together.</summary>
    internal float ValueAt(int level) => levels.Take(level + 1).Aggregate(0f, (sum, step) => sum + step.value);

    internal bool IsAmong(IEnumerable<string> ids) => ids.Contains(id) || ids.Contains(VisualId);
}

public sealed class DunmereAdGlamourLevel
{
    public int copiesToNext = 1;
    public float value;
}

/// <summary>How far the staged hero is with one look.</summary>
public sealed class DunmereAdGlamourItemState
{
    public string id = "";

    /// <summary>From 0 on; -1 while it isn't owned.</summary>
    public int level = -1;

    public int copies;
    public bool isNew;

    public bool IsOwned => level >= 0;
}
