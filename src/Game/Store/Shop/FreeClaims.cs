namespace Dunmere;

/// <summary>
/// A currency for watching ads: a sequence of rewards, a wait after the last, and then the sequence again. Counted per slot.
/// </summary>
public sealed class FreeClaims
{
    private const float DefaultCooldownMinutes = 60;

    private readonly RemoteDocument<ShopFreeRemoteConfig> _remote, _persisted;
    private readonly Func<string?> _remoteText;
    private readonly Func<int[]?> _packs;
    private readonly string _timer, _countKey, _sequenceKey;

    /// <param name="owner">How the log names these claims.</param>
    /// <param name="packs">The shop's amounts, whose first is paid where no document names any.</param>
    internal FreeClaims(string owner, string currency, Func<string?> remoteText, Func<int[]?> packs)
    {
        Reward = currency + "Free";
        (_remoteText, _packs) = (remoteText, packs);
        (_timer, _countKey, _sequenceKey) = ($"{Reward}_ads", $"{Reward}_ads_claim_count", $"{Reward}_ads_sequence_config");
        _remote = Document($"shop_free_{currency}_config_json");
        _persisted = Document($"persisted {Reward} sequence config");

        RemoteDocument<ShopFreeRemoteConfig> Document(string name) => new(name, complete: (config, _) => config.Normalize())
        {
            Damaged = error => Log.Warning($"[{owner}] Failed to parse {name}: {error}"),
        };
    }

    /// <summary>The name under which the ad is asked for.</summary>
    public string Reward { get; }

    /// <summary>What is left of the wait.</summary>
    public TimeSpan Cooldown => Logic.GetTimer(_timer);

    /// <summary>The timer, and how long it is set for.</summary>
    internal (string Timer, double Minutes) Wait => (_timer, GetCooldownMinutes());

    public bool IsAvailable() => GetClaimsRemaining() > 0;

    public int GetClaimLimit() => GetActiveConfig()?.ClaimLimit ?? 1;

    public int GetClaimsRemaining()
    {
        NormalizeState();
        return IsCoolingDown ? 0 : GetClaimLimit() - ClaimCount;
    }

    /// <summary>What the next claim pays. The last amount of a sequence repeats.</summary>
    public int GetCurrentRewardAmount()
    {
        NormalizeState();
        var amounts = GetConfiguredRewards();
        return amounts.Count == 0 ? GetFallbackRewardAmount() : amounts[Math.Min(ClaimCount, amounts.Count - 1)];
    }

    /// <summary>Counts a claim that has been paid, and returns how many are left.</summary>
    public int ConsumeClaim()
    {
        var left = GetClaimsRemaining() - 1;
        if (left == 0) StartCooldown();
        if (left <= 0) return 0;
        PersistSequenceConfig(GetActiveConfig());
        ClaimCount++;
        return left;
    }

    public void StartCooldown()
    {
        ClaimCount = 0;
        PersistSequenceConfig(null);
        Logic.SetTimer(_timer, GetCooldownMinutes());
    }

    public ShopFreeRemoteConfig? GetRemoteConfig() => _remote.Read(_remoteText());

    /// <summary>A sequence whose document has gone is finished by the copy that was kept of it.</summary>
    public ShopFreeRemoteConfig? GetActiveConfig() =>
        GetRemoteConfig() ?? (ClaimCount > 0 && !IsCoolingDown ? GetPersistedSequenceConfig() : null);

    private bool IsCoolingDown => Cooldown > TimeSpan.Zero;

    private int ClaimCount { get => SlotPrefs.GetInt(_countKey); set => SlotPrefs.SetInt(_countKey, value); }

    private List<int> GetConfiguredRewards() => GetActiveConfig()?.reward_amounts ?? [];

    private int GetFallbackRewardAmount() => Math.Max(_packs()?.FirstOrDefault() ?? 0, 0);

    private float GetCooldownMinutes() =>
        GetActiveConfig() is { cooldown_minutes: >= 0 } config ? config.cooldown_minutes : DefaultCooldownMinutes;

    private ShopFreeRemoteConfig? GetPersistedSequenceConfig() => _persisted.Read(SlotPrefs.GetString(_sequenceKey));

    private void PersistSequenceConfig(ShopFreeRemoteConfig? config)
    {
        if (config is null) SlotPrefs.Delete(_sequenceKey);
        else SlotPrefs.SetString(_sequenceKey, Json.Write(config));
    }

    /// <summary>The document may have changed in the middle of a sequence.</summary>
    private void NormalizeState()
    {
        if (ClaimCount == 0) return;
        if (ClaimCount < 0 || IsCoolingDown) ClaimCount = 0;
        else if (ClaimCount >= GetClaimLimit()) StartCooldown();
    }
}

/// <summary>The documents "shop_free_coins_config_json" and "shop_free_crystals_config_json".</summary>
public sealed class ShopFreeRemoteConfig
{
    private const float MinutesOfAYear = 365 * 24 * 60;

    /// <summary>Claims in a sequence; 0 for one with each amount.</summary>
    public int available_count;

    /// <summary>Below 0 for an hour.</summary>
    public float cooldown_minutes = -1;

    public List<int> reward_amounts = [];

    public int ClaimLimit => available_count > 0 ? available_count : Math.Max(reward_amounts.Count, 1);

    internal void Normalize()
    {
        available_count = Math.Max(available_count, 0);
        cooldown_minutes = Math.Clamp(cooldown_minutes, -1, MinutesOfAYear);
        reward_amounts = reward_amounts.ConvertAll(amount => Math.Max(amount, 0));
    }
}
