using System.Text.RegularExpressions;

namespace AdDirector.Core;

/// <summary>Finds a recorded control again, also on a stage of another format.</summary>
public sealed partial class AdSequencePlayer
{
    private const string FormatWord = "(Portrait|Landscape|Square)";

    /// <summary>In this order: the format as a word, at the start and at the end of a name; then the separators that it leaves.</summary>
    private static readonly (Regex Pattern, string Replacement)[] Normalization =
    [
        Rule($@"(^|[/_\-\s]){FormatWord}(?=$|[/_\-\s])", "$1"),
        Rule($"(^|/){FormatWord}(?=[A-Z0-9])", "$1"),
        Rule($"(?<=[A-Za-z0-9]){FormatWord}(?=/|$)", ""),
        Rule("/+", "/"),
        Rule(@"[_\-\s]+(?=/|$)", ""),
        Rule(@"(^|/)[_\-\s]+", "$1"),
    ];

    /// <summary>The first control of that id that is shown, else the first that is hidden.</summary>
    public static AdRecordableAction? FindRecordedAction(Scene? stage, string? actionId)
    {
        if (stage is not { IsLoaded: true } || string.IsNullOrWhiteSpace(actionId)) return null;
        var normalized = NormalizeReplayActionId(actionId);
        var matches = stage.FindAll<AdRecordableAction>(includeInactive: true)
            .Where(control => ActionIdsMatch(control.actionId, actionId, normalized)).ToList();
        return matches.Find(control => control.Object.ActiveInHierarchy) ?? matches.FirstOrDefault();
    }

    public static bool ActionIdsMatch(string? candidateId, string? recordedId, string? normalizedRecordedId) =>
        candidateId == recordedId
        || (!string.IsNullOrWhiteSpace(normalizedRecordedId) && NormalizeReplayActionId(candidateId) == normalizedRecordedId);

    /// <summary>Takes the format out of an id that is a path in the interface, "ui:...". Other ids stay as they are.</summary>
    public static string? NormalizeReplayActionId(string? actionId) =>
        actionId is not null && actionId.StartsWith("ui:", StringComparison.Ordinal)
            ? Normalization.Aggregate(actionId.Trim(), (id, rule) => rule.Pattern.Replace(id, rule.Replacement)).Trim('/')
            : actionId;

    private static (Regex, string) Rule(string pattern, string replacement) =>
        (new Regex(pattern, RegexOptions.IgnoreCase | RegexOptions.CultureInvariant), replacement);
}
