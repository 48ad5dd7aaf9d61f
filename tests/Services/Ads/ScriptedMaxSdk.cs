/*
 * Takes the SDK's place for the adapter and does nothing on its own: Start raises the initialized
 * event and Say raises the reports a test chooses. It keeps which formats are loaded, so IsReady
 * follows the Loaded callbacks and the shows. Loads, Shows and ConsentForm keep what the adapter
 * asked for.
 */
using vendrel.ads;
using vendrel.ads.max;

namespace Services.Tests;

/// <summary>A mediation package that answers only what the test lets it say.</summary>
internal sealed class ScriptedMaxSdk : IMaxSdk
{
    private readonly HashSet<AdFormat> _loaded = [];

    public event Action? OnSdkInitializedEvent;
    public event Action<MaxAdReport>? Reported;

    public List<(AdFormat Format, double At)> Loads { get; } = [];
    public int Shows { get; private set; }
    public bool ThrowsOnShow { get; set; }
    public Action<MaxCmpError?>? ConsentForm { get; private set; }
    public bool IsUserConsentSet { get; set; } = true;
    public bool HasUserConsent { get; private set; }
    public bool HasSupportedCmp => true;

    /// <summary>
    /// InitializeSdk is empty, so the adapter waits until a test calls this.
    /// </summary>
    public void Start() => OnSdkInitializedEvent?.Invoke();

    /// <summary>A unit is named after its format.</summary>
    public void Say(AdFormat format, params MaxCallback[] callbacks)
    {
        foreach (var callback in callbacks)
        {
            // The format is marked before the report goes out, so a handler that asks IsReady at
            // once gets true.
            if (callback == MaxCallback.Loaded) _loaded.Add(format);
            Say(new MaxAdReport(format, callback, format.ToString(), "broken"));
        }
    }

    public void Say(MaxAdReport report) => Reported?.Invoke(report);

    public void Show(AdFormat format, string unitId, string placement)
    {
        // Throwing first leaves the ad loaded and Shows unchanged, so the same ad can be shown
        // afterwards.
        if (ThrowsOnShow) throw new InvalidOperationException("broken");
        _loaded.Remove(format);
        Shows++;
    }

    /// <summary>
    /// The real time of each load lets a test measure the wait before a retry.
    /// </summary>
    public void Load(AdFormat format, string unitId) => Loads.Add((format, Clock.RealTime));
    public bool IsReady(AdFormat format, string unitId) => _loaded.Contains(format);
    public void SetHasUserConsent(bool consent) => HasUserConsent = consent;
    /// <summary>
    /// The form stays open until a test calls the kept callback.
    /// </summary>
    public void ShowCmpForExistingUser(Action<MaxCmpError?> completed) => ConsentForm = completed;
    public float GetBannerHeight(string unitId) => 50;
    public void SetVerboseLogging(bool verbose) { }
    public void SetDoNotSell(bool doNotSell) { }
    public void InitializeSdk() { }
    public void CreateBanner(string unitId) { }
    public void SetBannerPlacement(string unitId, string placement) { }
    public void ShowBanner(string unitId) { }
    public void HideBanner(string unitId) { }
    public void ShowMediationDebugger() { }
}
