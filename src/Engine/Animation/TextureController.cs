namespace Engine;

/// <summary>Shows the sprites of a list one after the other, over and over.</summary>
public sealed class TextureController : Component
{
    private double _start;

    public IReadOnlyList<Sprite> Sprites = [];

    public float SecondsEach = 0.1f;

    protected internal override void OnEnabled() => _start = Clock.Time;

    protected internal override void OnFrame()
    {
        if (Sprites.Count > 0 && Get<SpriteRenderer>() is { } renderer)
            renderer.Sprite = Sprites[(int)((Clock.Time - _start) / SecondsEach) % Sprites.Count];
    }
}
