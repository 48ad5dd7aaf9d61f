namespace Dunmere;

/// <summary>An overlay that leaves after a while by itself.</summary>
public sealed class TutorialFreeze : Component
{
    private const float Seconds = 5;

    protected override void OnEnabled()
    {
        CancelSchedule("Hide");
        Schedule("Hide", Hide, Seconds);
    }

    public void Hide() => Object.Active = false;
}
