using System.Collections;
using vendrel.links;

namespace Dunmere;

/// <summary>
/// Asks for one to five stars, and sends the player to the store or to a mail to the makers. Who stays there for a while has rated.
/// </summary>
public sealed class RateMenu() : ContentSceneMenu<RateMenuContent>(ContentScenePath, "Rate content")
{
    public const string ContentScenePath = "RateContent";

    /// <summary>Runs when the player has put the question off. The timer "rateMenu" begins anew with each start, whatever he did.</summary>
    public const string PutOffTimer = "rateMenu_later";

    private const string RateTime = "rateTime";
    private const double LeastSecondsAway = 5;

    public string feedbackAddress = "";

    private bool _goToRateIt;

    public enum Condition { Stars, Bad, Good }

    public Condition condition { get; private set; }

    private static double Delay => DunmereRemoteTuning.instance?.RateMenu_Delay ?? 0;

    public static string MyEscapeURL(string text) => Uri.EscapeDataString(text);

    public static void ResetTimer() => Logic.SetTimer("rateMenu", Delay);

    public static void GetAward()
    {
        if (Logic.Rated) return;
        Logic.Rated = true;
        UpgraderMenu.instance.Alive()?.UpdateRightSideNote();
        MenuManager.instance.Alive()?.thanksMenu?.Show();
    }

    public override void Hide()
    {
        // Whoever leaves the game later on has not left it for this.
        _goToRateIt = false;
        base.Hide();
    }

    public void BT_Star(int stars)
    {
        if (Content is not { } content) return;
        DataManager.instance?.Click();
        // The last choice counts, also while its stars are still being lit and an earlier one has brought the way on.
        StopAllRoutines();
        condition = stars > DunmereRemoteTuning.instance?.RateMenu_GoodRate_CountStars ? Condition.Good : Condition.Bad;
        StartRoutine(Choose(content, stars));
    }

    public void BT_Send()
    {
        DataManager.instance?.Click();
        if (condition == Condition.Stars) return;
        if (condition == Condition.Good) PutOff();
        if (!(condition == Condition.Good ? LinksController.OpenConfiguredLink("review") : SendEmail())) return;
        // Who has the page opened again has still answered once.
        if (_goToRateIt) return;
        _goToRateIt = true;
        var value = condition == Condition.Good ? "good" : "bad";
        DunmereAnalyticsEvents.SendEvent("rate", $"value={value};hero_level={Logic.Level};step_total={Logic.Step};");
    }

    public void BT_Close()
    {
        DataManager.instance?.Click();
        PutOff();
        Hide();
    }

    /// <summary>Counts the game as rated without asking.</summary>
    public IEnumerator Reward()
    {
        yield return Wait.PhysicsStep;
        GetAward();
        Hide();
    }

    /// <summary>Lights all stars, one after the other.</summary>
    public IEnumerator StarAniamator()
    {
        if (Content is { } content) yield return Light(content, RateMenuContent.Stars);
    }

    protected override void OpenContent(RateMenuContent content)
    {
        StopAllRoutines();
        condition = Condition.Stars;
        content.Bind(this);
    }

    protected override void OnFrame()
    {
        if (Input.WentDown(Key.Escape)) BT_Close();
    }

    protected override void OnPauseChanged(bool paused)
    {
        if (paused) Prefs.SetString(RateTime, _goToRateIt ? DunmereLifecycleTimestamp.Serialize(Clock.UtcNow) : "");
        if (paused || !_goToRateIt) return;
        _goToRateIt = false;
        if (Prefs.GetString(RateTime) is not { Length: > 0 } left) return;
        if (DunmereLifecycleTimestamp.TryGetElapsedSeconds(left, Clock.UtcNow, out var away) && away > LeastSecondsAway) GetAward();
        else PutOff();
        Hide();
    }

    private static void PutOff()
    {
        ResetTimer();
        Logic.SetTimer(PutOffTimer, Delay);
    }

    private static IEnumerator Light(RateMenuContent content, int stars)
    {
        for (var lit = 1; lit <= stars; lit++)
        {
            content.LightStars(lit);
            if (lit < stars) yield return Wait.RealSeconds(0.1f);
        }
    }

    private IEnumerator Choose(RateMenuContent content, int stars)
    {
        yield return Light(content, stars);
        yield return Wait.RealSeconds(0.3f);
        content.Show(condition);
    }

    private bool SendEmail()
    {
        var subject = MyEscapeURL($"Feedback about the game Dunmere v.{Platform.Version} android");
        var body = MyEscapeURL("Hello ,\r\nI have comments about your game:");
        return LinksController.OpenRawLink($"mailto:{feedbackAddress}?subject={subject}&body={body}");
    }
}
