namespace Dunmere;

/// <summary>A place in a stage that reports, once, that the hero has come so far.</summary>
public sealed class ByteBrewEvent : Component
{
    public string eventName = "";
    public int step;

    private bool _sent;

    protected override void OnTriggerEnter(Collider other)
    {
        if (_sent || !other.Object.Name.Contains("Player", StringComparison.Ordinal)) return;
        _sent = true;
        DunmereAnalyticsEvents.ProgressionEventStart(eventName, step.ToString(CultureInfo.InvariantCulture));
    }
}
