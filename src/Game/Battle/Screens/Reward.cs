namespace Dunmere;

/// <summary>The amount on a reward plate, and its end.</summary>
public sealed class Reward : Component
{
    private const double MinFinishDelay = 0.25;

    private double _enabledAt;

    public required Label countText;

    public void CountUpdate(string text) => countText.Text = text;
    public void CountUpdate(int amount) => countText.Text = "+" + DunmereTextFormat.FormatWholeNumber(amount);

    protected override void OnEnabled() => _enabledAt = Clock.RealTime;

    /// <summary>The plate has left. A call that belongs to its last appearance counts for nothing.</summary>
    public void Finish()
    {
        if (Clock.RealTime - _enabledAt >= MinFinishDelay) Object.Active = false;
    }
}
