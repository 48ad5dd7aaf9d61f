/*
 * Trades health for coins: the hero's touch cuts his health, raises the greed flag in DataManager
 * with its coin count at zero, and starts a cooldown under GreedTimerKey. IsUsable reads the perk
 * and that timer, once at the start to hide the totem and again at the touch.
 */
namespace Dunmere;

/// <summary>Takes most of the hero's health; for the rest of the battle every kill pays coins.</summary>
public sealed class GreedTotemTrigger : Component
{
    public const string GreedTimerKey = "greedTotem";

    private const PrestigePerkEffectKey Perk = PrestigePerkEffectKey.UnlockGreedTotem;
    private const float DefaultCooldownMinutes = 15, HealthLeft = 0.2f;

    public bool hideAfterUse = true;
    public Animator? ani;

    internal static float CooldownMinutes =>
        PrestigeManager.Instance.Alive()?.settings?.greedTotemCooldownMinutes ?? DefaultCooldownMinutes;

    private static bool IsUsable =>
        DataManager.instance?.GetPrestigeEffectValue(Perk) > 0 && Logic.GetTimer(GreedTimerKey) == TimeSpan.Zero;

    protected override void OnStart()
    {
        if (IsUsable) return;
        Object.Active = false;
        if (ani is not null) ani.Object.Active = false;
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (!other.IsHero() || !IsUsable || DataManager.RuntimeGreedActive || other.Object.GetInParents<FighterHealth>() is not { } health)
            return;
        // A maximum of 100 leaves 20, but a hero who is at 15 keeps his 15. The floor of 1 keeps a
        // small maximum, such as 2, from rounding to 0.
        health.Current = Math.Min(health.Current, Math.Max(1, SingleMath.Round(Math.Max(health.Maximum, 1) * HealthLeft)));
        health.UpdateHealthBar(false);
        (DataManager.RuntimeGreedActive, DataManager.RuntimeGreedCoins) = (true, 0);
        // A cooldown of zero or less sets no timer, so IsUsable stays true.
        if (CooldownMinutes > 0) Logic.SetTimer(GreedTimerKey, CooldownMinutes);
        ani?.SetTrigger("Collected");
        RewardedPlate.ShowPerk(Perk);
        if (hideAfterUse) Object.Active = false;
    }
}
