/*
 * Queues achievements and scores and sends them from one routine. The public methods turn a game's
 * name into the platform's id, drop what is already waiting or tried, and start C_Report unless it
 * runs. The routine sends one report per round, achievements before scores, and ends when both
 * queues are empty. Successful achievements are remembered in Prefs across runs, scores only for
 * the current run.
 */
using System.Collections;

namespace Dunmere;

/// <summary>
/// Reports go out one at a time, with some distance and never while the game is paused. What was reported once is not sent
/// again; a report that failed is tried again in a later run.
/// </summary>
public sealed partial class SocialManager
{
    public const float ReportInitialDelaySeconds = 1.5f;
    public const float ReportSpacingSeconds = 0.75f;
    public const float ReportRetryDelaySeconds = 2;
    private const string AchievementReportedPrefix = "social.achievement.reported.";

    private readonly Queue<string> _achievementQueue = [];
    /// <summary>
    /// Mirrors _achievementQueue to keep out duplicates; an id must enter and leave both.
    /// </summary>
    private readonly HashSet<string> _queuedAchievementIds = [];
    /// <summary>
    /// Ids handed to the platform in this run, whatever the answer, so a failure isn't repeated
    /// before the next run.
    /// </summary>
    private readonly HashSet<string> _sessionAchievementAttempts = [];
    private readonly Queue<(string Id, long Score)> _scoreQueue = [];
    /// <summary>
    /// The highest waiting score for each id; a queue entry that differs from it is outdated.
    /// </summary>
    private readonly Dictionary<string, long> _queuedScoresById = [];
    private readonly Dictionary<string, long> _sessionScoreAttempts = [];
    private Routine? _reportRoutine;

    public AchievementMap? achievementMap;
    public ScoreMap? scoreMap;

    public void ResetAchievements() => _platformHandler?.ResetAchievements();

    public void ReportAchievement(string name)
    {
        var entry = Array.Find(achievementMap?.achievements ?? [], a => a.name == name);
        var id = entry is null ? null : _platformHandler?.GetAchievementID(entry);
        // The id is also null without a handler, a map or a matching entry. Such a report is
        // dropped, not kept for later.
        if (string.IsNullOrEmpty(id))
        {
            if (isVerbose) Log.Info("Achievement ID is empty for name: " + name);
            return;
        }
        // Add stands last because it marks the id as queued, which must happen only if the other
        // checks let it through.
        if (IsReported(id) || _sessionAchievementAttempts.Contains(id) || !_queuedAchievementIds.Add(id)) return;
        _achievementQueue.Enqueue(id);
        EnsureReportRoutine();
    }

    public void ReportScore(long score, string name)
    {
        var entry = Array.Find(scoreMap?.scores ?? [], s => s.name == name);
        var id = entry is null ? null : _platformHandler?.GetScoreID(entry);
        if (string.IsNullOrEmpty(id))
        {
            if (isVerbose) Log.Info("Score ID is empty for name: " + name);
            return;
        }
        if (IsBeaten(_sessionScoreAttempts, id, score) || IsBeaten(_queuedScoresById, id, score)) return;
        _queuedScoresById[id] = score;
        // A lower score for the same id may still be in the queue. After 100 and then 250 both
        // wait, but SendScore skips the 100.
        _scoreQueue.Enqueue((id, score));
        EnsureReportRoutine();
    }

    private void EnsureReportRoutine()
    {
        // True for no routine as well as for a finished one. While the component is inactive the
        // reports stay queued until a later one calls this again.
        if (_reportRoutine is not { IsDone: false } && IsActiveAndEnabled) _reportRoutine = StartRoutine(C_Report());
    }

    private IEnumerator C_Report()
    {
        // Real seconds, because game time may stand still while this routine waits.
        yield return Wait.RealSeconds(ReportInitialDelaySeconds);
        while (_achievementQueue.Count + _scoreQueue.Count > 0)
        {
            if (!CanReport)
            {
                yield return Wait.RealSeconds(ReportRetryDelaySeconds);
                continue;
            }
            if (_achievementQueue.Count > 0) SendAchievement(_achievementQueue.Dequeue());
            else SendScore(_scoreQueue.Dequeue());
            yield return Wait.RealSeconds(ReportSpacingSeconds);
        }
    }

    /// <summary>
    /// The sign-in is checked before anything leaves a queue; otherwise the handler would refuse
    /// the report and its id would still count as tried. The Send methods also rely on the handler
    /// being there.
    /// </summary>
    private bool CanReport =>
        _platformHandler is not null && AppState.IsForeground && Clock.TimeScale > 0 && _platformHandler.IsAuthenticated();

    private void SendAchievement(string id)
    {
        _queuedAchievementIds.Remove(id);
        if (IsReported(id) || !_sessionAchievementAttempts.Add(id)) return;
        _platformHandler!.ReportAchievement(id, 100, success =>
        {
            // Noted only on success, which leaves a failed achievement open for the next run.
            if (success) Prefs.SetInt(AchievementReportedPrefix + id, 1);
            if (isVerbose) Log.Info($"Report achievement is success: {success}");
        });
    }

    private void SendScore((string Id, long Score) request)
    {
        var (id, score) = request;
        if (_queuedScoresById.TryGetValue(id, out var latest) && latest != score) return;
        _queuedScoresById.Remove(id);
        if (IsBeaten(_sessionScoreAttempts, id, score)) return;
        // Set before the answer comes, so the same or a lower score isn't sent again meanwhile.
        _sessionScoreAttempts[id] = score;
        _platformHandler!.ReportScore(score, id, success =>
        {
            if (isVerbose) Log.Info($"Report score is success: {success}");
        });
    }

    private static bool IsReported(string id) => Prefs.GetInt(AchievementReportedPrefix + id) == 1;

    /// <summary>
    /// An equal score counts as beaten; an id without an entry never does.
    /// </summary>
    private static bool IsBeaten(Dictionary<string, long> scores, string id, long score) =>
        scores.TryGetValue(id, out var best) && best >= score;
}
