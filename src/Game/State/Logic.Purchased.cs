namespace Dunmere;

/// <summary>What was bought with real money. It belongs to the device, not to a slot, and no restored save changes it.</summary>
public static partial class Logic
{
    private static bool? _ads, _iap1, _iapNoAds, _iap2, _iapXp, _iap3, _iap4, _iapCombo2, _iapNoAds2;

    /// <summary>The player bought freedom from ads.</summary>
    public static bool Ads { get => GetCachedBoolPref("Ads", ref _ads); set => SetCachedBoolPref("Ads", value, ref _ads); }

    /// <summary>Double damage for good.</summary>
    public static bool Iap1 { get => GetCachedBoolPref("Iap1", ref _iap1); set => SetCachedBoolPref("Iap1", value, ref _iap1); }

    public static bool IapNoAds
    {
        get => GetCachedBoolPref("IapNoAds", ref _iapNoAds);
        set => SetCachedBoolPref("IapNoAds", value, ref _iapNoAds);
    }

    /// <summary>Double health for good.</summary>
    public static bool Iap2 { get => GetCachedBoolPref("Iap2", ref _iap2); set => SetCachedBoolPref("Iap2", value, ref _iap2); }

    public static bool IapXp { get => GetCachedBoolPref("IapXp", ref _iapXp); set => SetCachedBoolPref("IapXp", value, ref _iapXp); }
    public static bool Iap3 { get => GetCachedBoolPref("Iap3", ref _iap3); set => SetCachedBoolPref("Iap3", value, ref _iap3); }
    public static bool Iap4 { get => GetCachedBoolPref("Iap4", ref _iap4); set => SetCachedBoolPref("Iap4", value, ref _iap4); }
    public static bool IapCombo2
    {
        get => GetCachedBoolPref("IapCombo2", ref _iapCombo2);
        set => SetCachedBoolPref("IapCombo2", value, ref _iapCombo2);
    }
    public static bool IapNoAds2
    {
        get => GetCachedBoolPref("IapNoAds2", ref _iapNoAds2);
        set => SetCachedBoolPref("IapNoAds2", value, ref _iapNoAds2);
    }

    public static bool NoAds2BonusGranted
    {
        get => Prefs.GetInt("NoAds2BonusGranted") == 1;
        set => SetGlobalFlag("NoAds2BonusGranted", value);
    }

    /// <summary>The bought bonus to the hero's arrows.</summary>
    public static int ArrowIAP { get => Prefs.GetInt("ArrowIAP"); set => Prefs.SetInt("ArrowIAP", value); }
}
