using System.Collections;

namespace Dunmere;

/// <summary>Small plates that slide in and tell what was just granted. A new reward of a kind takes the place of the old one.</summary>
public sealed class RewardedPlate : Component
{
    private const float StandardRewardHideDelay = 1.5f, FrozenRewardHideDelay = 1.8f;

    private static RewardedPlate? _instance;

    private readonly Dictionary<RewardToast, Routine> _running = [];
    private readonly RewardToast _coins = new("reward", "coin"), _crystals = new("rewardCrystalls", "crystal"), _xp = new("rewardXP", "xp"),
        _frozen = new("rewardFrozen", "freeze"), _perk = new("rewardPerk", "skills");

    public static RewardedPlate? instance => _instance.Alive();

    /// <summary>An advertisement pays while it is still to be seen, and much is paid on the way behind the cover.</summary>
    private static bool IsHidden => DunmereAdActions.IsAdShown || MenuManager.instance.Alive()?.shutter?.Object.Active is true;

    protected override void OnCreated()
    {
        _instance = this;
        foreach (var toast in new[] { _coins, _crystals, _xp, _frozen, _perk }) Object.Children.Add(toast);
    }

    public void ShowReward(int count) => Show(_coins, Sounds.CoinsBurst, count);
    public void ShowCrystalReward(int count) => Show(_crystals, Sounds.Crystal, count);
    public void ShowXPReward(int count) => Show(_xp, Sounds.LevelUp, count);
    public void ShowFozenReward() => Show(_frozen, Sounds.Freeze, null, FrozenRewardHideDelay);

    /// <summary>A perk has worked; without an icon it is shown with the usual one.</summary>
    public void ShowPerkReward(Sprite? icon)
    {
        _perk.SetIcon(icon);
        Show(_perk, Sounds.Unlock, 1);
    }

    /// <summary>Shows that the perk of an effect has just worked.</summary>
    public static void ShowPerk(PrestigePerkEffectKey effect)
    {
        if (DataManager.instance?.prestigePerkDatabase is { } perks)
            instance?.ShowPerkReward(perks.GetPerkByEffectKey(effect)?.Icon);
    }

    private void Show(RewardToast toast, SoundClip sound, int? count, float seconds = StandardRewardHideDelay)
    {
        if (_running.TryGetValue(toast, out var earlier)) earlier.Stop();
        _running[toast] = StartRoutine(Present(toast, sound, count, seconds));
    }

    /// <summary>In real time, since a reward may come over a battle that waits. What hides the plate holds it.</summary>
    private IEnumerator Present(RewardToast toast, SoundClip sound, int? count, float seconds)
    {
        while (IsHidden) yield return null;
        DataManager.instance?.PlaySoundUI(sound, 1);
        Object.SetAsLastSibling();
        toast.Appear(FindRow(toast));
        if (count is { } amount) toast.Reward.CountUpdate(amount);
        for (var age = 0f; age < seconds; age += IsHidden ? 0 : Clock.UnscaledDeltaTime)
        {
            toast.Slide(age, seconds);
            yield return null;
        }
        toast.Reward.Finish();
    }

    /// <summary>None lies on another.</summary>
    private int FindRow(RewardToast toast)
    {
        var row = 0;
        while (_running.Keys.Any(other => other != toast && other.Active && other.Row == row)) row++;
        return row;
    }
}
