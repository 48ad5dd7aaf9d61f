namespace Dunmere;

/// <summary>Keeps a button from being pressed while a timer runs, and tells for how long.</summary>
public sealed class TimerButtonArena(Pressable button, Label timer) : Component
{
    public string timerName = "arena";

    public void TimeUpdate()
    {
        var left = Logic.GetTimer(timerName);
        button.Interactable = left == TimeSpan.Zero;
        timer.Text = button.Interactable ? "" : DunmereTextFormat.FormatDuration(left);
    }

    protected override void OnCreated() => Schedule(nameof(TimeUpdate), TimeUpdate, 0, 0.5f);
}
