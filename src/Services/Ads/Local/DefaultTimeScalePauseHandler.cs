namespace vendrel.ads;

/// <summary>Stops the game's time while an ad covers the screen, for a game without a pause of its own. This one has its own.</summary>
public sealed class DefaultTimeScalePauseHandler : Component, IAdsPauseHandler
{
    private float? _previousTimeScale;

    public void PauseForAd()
    {
        _previousTimeScale ??= Clock.TimeScale;
        Clock.TimeScale = 0;
    }

    public void ResumeAfterAd()
    {
        Clock.TimeScale = _previousTimeScale ?? Clock.TimeScale;
        _previousTimeScale = null;
    }
}
