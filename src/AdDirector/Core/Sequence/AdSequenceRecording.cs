/*
 * Holds a step for each stage that was recorded, in running order, and in each step its events.
 * The player adds a step when a stage begins, appends events while it lasts and sets the duration
 * at its end. In playback it reads the steps by index.
 */
namespace AdDirector.Core;

/// <summary>An operator's way through the stages: each tap and advance with its seconds since the stage began.</summary>
public sealed class AdSequenceRecording
{
    public enum RecordedEventType { Action, Advance }

    public List<RecordedStep> steps = [];

    public IReadOnlyList<RecordedStep> Steps => steps;

    /// <summary>
    /// Null outside the list, also for a negative index.
    /// </summary>
    public RecordedStep? GetStep(int index) => steps.ElementAtOrDefault(index);
    public void Clear() => steps.Clear();

    /// <summary>
    /// Returns the stored step itself, so what the caller adds to it later lands in the recording.
    /// </summary>
    public RecordedStep AddStep(string? scenePath)
    {
        steps.Add(new RecordedStep { scenePath = scenePath });
        return steps[^1];
    }

    public sealed class RecordedStep
    {
        public string? scenePath;
        public float durationSeconds;
        public List<RecordedEvent> events = [];

        public string? ScenePath => scenePath;
        public float DurationSeconds => durationSeconds;
        public IReadOnlyList<RecordedEvent> Events => events;

        public void SetDuration(float seconds) => durationSeconds = Math.Max(seconds, 0);

        /// <summary>
        /// Nothing is sorted here: a replay takes the events in the order of the list.
        /// </summary>
        public void AddEvent(RecordedEvent? recorded)
        {
            if (recorded is not null) events.Add(recorded);
        }
    }

    public sealed class RecordedEvent()
    {
        public float timeSeconds;
        public RecordedEventType type;
        public string? actionId;

        public RecordedEvent(float time, RecordedEventType type, string? actionId) : this() =>
            (timeSeconds, this.type, this.actionId) = (Math.Max(time, 0), type, actionId);

        public float TimeSeconds => timeSeconds;
        public RecordedEventType Type => type;
        public string? ActionId => actionId;
    }
}
