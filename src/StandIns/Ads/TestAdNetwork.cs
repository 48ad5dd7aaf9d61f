using vendrel.ads;
using vendrel.ads.max;

namespace Dunmere.StandIns;

public enum AdOutcome { Shows, NoFill, DisplayError, SlowLoad }

/// <summary>The mediation package without a network. Like the real one it answers on later frames, and every show ends.</summary>
public sealed class TestAdNetwork : IMaxSdk
{
    public const double SlowLoadSeconds = 10;

    private const string Channel = "ads";

    private readonly HashSet<string> _loaded = [];
    private TestBanner? _banner;
    private int _shown;

    public event Action? OnSdkInitializedEvent;
    public event Action<MaxAdReport>? Reported;

    public static TestAdNetwork Current => (TestAdNetwork)MaxSdk.Current!;

    /// <summary>What becomes of the next ad over the whole screen. Those after it are shown again.</summary>
    public AdOutcome Next { get; set; }

    public bool IsUserConsentSet { get; private set; }
    public bool HasUserConsent { get; private set; }
    public bool HasSupportedCmp => false;

    private bool SpoilsNextLoad => Next is AdOutcome.NoFill or AdOutcome.SlowLoad;

    public void SetVerboseLogging(bool verbose) { }
    public void SetDoNotSell(bool doNotSell) => EventLog.Write(Channel, "do_not_sell", ("value", doNotSell));

    public void SetHasUserConsent(bool consent)
    {
        (IsUserConsentSet, HasUserConsent) = (true, consent);
        EventLog.Write(Channel, "consent", ("value", consent));
    }

    public void InitializeSdk() => Later(() => OnSdkInitializedEvent?.Invoke());

    public void ShowCmpForExistingUser(Action<MaxCmpError?> completed) =>
        Later(() => completed(new MaxCmpError(MaxCmpError.FormNotRequired, "There is no form.")));

    /// <summary>An ad is loaded long before it is asked for. To meet a bad load, the player must find none.</summary>
    public bool IsReady(AdFormat format, string unitId) => _loaded.Contains(unitId) && !SpoilsNextLoad;

    public void Load(AdFormat format, string unitId)
    {
        _loaded.Remove(unitId);
        var outcome = SpoilsNextLoad ? TakeNext() : AdOutcome.Shows;
        Later(Answer, outcome == AdOutcome.SlowLoad ? SlowLoadSeconds : 0);

        void Answer()
        {
            if (outcome == AdOutcome.NoFill) Reported?.Invoke(new(format, MaxCallback.LoadFailed, unitId, "No fill"));
            else
            {
                _loaded.Add(unitId);
                Report(format, MaxCallback.Loaded, unitId);
            }
        }
    }

    public void Show(AdFormat format, string unitId, string placement)
    {
        if (!_loaded.Remove(unitId) || TakeNext() == AdOutcome.DisplayError)
        {
            Later(() => Reported?.Invoke(new(format, MaxCallback.DisplayFailed, unitId, "The test ad could not be displayed.")));
            return;
        }
        // A real network never learns what the reward is.
        var reward = format == AdFormat.Rewarded ? DunmereAdActions.Instance?.Pending?.Reward ?? "" : null;
        Later(() =>
        {
            Keep(new TestAd(TestProduct.All[_shown++ % TestProduct.All.Length], placement, reward)
            {
                Rewarded = () => Report(format, MaxCallback.ReceivedReward, unitId),
                Closed = () => Later(() => Report(format, MaxCallback.Hidden, unitId)),
            });
            Report(format, MaxCallback.Displayed, unitId);
            Pay(format, unitId);
        });
    }

    public void CreateBanner(string unitId)
    {
        _banner ??= Keep(new TestBanner { Active = false });
        Later(() => Report(AdFormat.Banner, MaxCallback.Loaded, unitId));
    }

    public void SetBannerPlacement(string unitId, string placement) => _banner?.Placement = placement;

    public void ShowBanner(string unitId)
    {
        _banner?.Active = true;
        Later(() => Pay(AdFormat.Banner, unitId));
    }

    public void HideBanner(string unitId) => _banner?.Active = false;
    public float GetBannerHeight(string unitId) => TestBanner.StripHeight;
    public void ShowMediationDebugger() => StandInPanel.Open();

    /// <summary>Always on a later frame and on the game's thread, also for a call that came between two frames.</summary>
    private static void Later(Action answer, double seconds = 0)
    {
        var due = Clock.RealTime + seconds;
        GameLoop.RunOnFrame(Look);

        void Look()
        {
            if (Clock.RealTime > due) answer();
            else GameLoop.RunOnFrame(Look);
        }
    }

    /// <summary>A change of scene must not take an ad away: its show would never end.</summary>
    private static T Keep<T>(T view) where T : Canvas
    {
        Scenes.Active?.Add(view);
        Scenes.Keep(view);
        return view;
    }

    private AdOutcome TakeNext()
    {
        var outcome = Next;
        Next = AdOutcome.Shows;
        return outcome;
    }

    private void Report(AdFormat format, MaxCallback callback, string unitId) => Reported?.Invoke(new(format, callback, unitId));

    private void Pay(AdFormat format, string unitId) => Reported?.Invoke(
        new(format, MaxCallback.RevenuePaid, unitId, Info: new MaxAdInfo(format.ToString().ToUpperInvariant(), "TestNetwork", unitId, 0)));
}
