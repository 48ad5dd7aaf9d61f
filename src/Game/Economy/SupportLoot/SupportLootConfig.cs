namespace Dunmere;

/// <summary>
/// Which loot helps the player on, and where. Written by designers as the document "support_loot_config_json"; without it
/// there is none.
/// </summary>
public sealed class SupportLootConfig
{
    public List<SupportLootRuleConfig> rules = [];

    /// <summary>Brings the rules into their bounds and drops those that could never give anything.</summary>
    public static bool TryNormalize(SupportLootConfig? config, out string error)
    {
        error = config is null ? "config is null" : "";
        if (config is null) return false;
        var ids = new HashSet<string>();
        // Backwards, so that of two rules for the same occasion the later one stays.
        for (var i = config.rules.Count - 1; i >= 0; i--)
            if (config.rules[i] is not { } rule || !rule.Normalize() || !ids.Add(rule.Id)) config.rules.RemoveAt(i);
        return true;
    }
}

/// <summary>One occasion and what it gives, once for each rebirth.</summary>
public sealed class SupportLootRuleConfig
{
    /// <summary>The rebirths that the hero has had; -1 for any number.</summary>
    public int p = -1;

    /// <summary>The stage, counted from 1; 0 for any.</summary>
    public int l = -1;

    /// <summary>The marker on the stage's way, counted from 1; 0 for the end of the battle.</summary>
    public int m = 1;

    /// <summary>How often the player must have come there.</summary>
    public int c;

    /// <summary>What is given together.</summary>
    public List<SupportLootRewardConfig> r = [];

    /// <summary>Names the place. Rules for the same place count the player's visits together.</summary>
    public string GateId => string.Create(CultureInfo.InvariantCulture, $"p{p}_l{l}_m{m}");

    public string Id => string.Create(CultureInfo.InvariantCulture, $"{GateId}_c{c}");

    internal bool Normalize()
    {
        if (l < 0 || c <= 0) return false;
        p = p < 0 ? -1 : Math.Min(p, 1000);
        l = Math.Min(l, 10_000);
        m = Math.Clamp(m, 0, 10_000);
        c = Math.Min(c, 10_000);
        r.RemoveAll(reward => reward is null || !reward.Normalize());
        return (m > 0 || c == 1) && r.Count > 0;
    }
}

public sealed class SupportLootRewardConfig
{
    /// <summary>"gear", "coins" or "crystals".</summary>
    public string r = "gear";

    /// <summary>Levels of loot on top of the hero's, for gear.</summary>
    public int b;

    /// <summary>The amount, for currency.</summary>
    public int a;

    /// <summary>Comes packed in a loot box.</summary>
    public bool x;

    internal bool Normalize()
    {
        r = r.Trim().ToLowerInvariant();
        b = Math.Clamp(b, 0, 500);
        a = Math.Clamp(a, 0, 100_000_000);
        return r is "gear" or "coins" or "crystals";
    }
}
