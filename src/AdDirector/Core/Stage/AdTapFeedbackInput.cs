/*
 * Looks in each frame for new touches, or else for a mouse press, and hands their points to Show.
 * Show takes its settings from FindContext and goes one of two ways: a custom template is created
 * in the world, and another style is played by the adapter, on the screen or else in the world.
 * Places in the world come from ToWorld, which needs a camera and without one gives null, so that
 * nothing is shown there.
 */
namespace AdDirector.Core;

/// <summary>Makes an operator's real touches and clicks visible, as scripted taps are.</summary>
public sealed class AdTapFeedbackInput : Component
{
    public Component? adapterBehaviour;
    public AdContext? context;
    public Camera? worldCamera;
    public bool listenForMouse = true;
    public bool listenForTouch = true;
    public PointerButton mouseButton;

    private bool _hasWarnedOfCamera;

    protected override void OnFrame()
    {
        // A finger also counts as the mouse: it is shown once.
        if (listenForTouch && Input.TouchesBegun.Count > 0)
            foreach (var touch in Input.TouchesBegun) Show(AdScreen.FromEnginePixel(touch));
        else if (listenForMouse && Input.WentDown(mouseButton))
            Show(AdScreen.FromEnginePixel(Input.PointerPixel));
    }

    private AdContext? FindContext()
    {
        var player = this.FindNearest<AdSegmentPlayer>();
        // A player with a selector goes before the context set here; one without a selector only
        // fills in when none is set.
        return player is { contextSelector: not null, ActiveContext: { } selected } ? selected : context ?? player?.ActiveContext;
    }

    private void Show(Vector2 point)
    {
        if (FindContext()?.tapFeedback is not { enabled: true } settings) return;
        if (settings is { defaultStyle: AdTapFeedbackStyle.CustomPrefab, customPrefab: { } template })
        {
            if (ToWorld(point) is { } place) Spawn(template, place, settings.scale);
            return;
        }
        if (!AdTapFeedbackSettings.TryGetVfxId(settings.defaultStyle, out var id)) return;
        var adapter = this.FindAdapter(ref adapterBehaviour);
        // The world effect is tried only when the adapter has no overlay or the overlay returns
        // false.
        if (adapter is IAdScreenFeedbackAdapter overlay && overlay.PlayScreenFeedback(id, point, settings.scale)) return;
        if (ToWorld(point) is { } world) adapter?.PlayVfx(id, world);
    }

    private void Spawn(Template template, Vector2 place, float scale)
    {
        var effect = template.Create();
        effect.Scale *= scale;
        Object.Children.Add(effect);
        // Set after the effect has its parent, so that the place holds in the world wherever this
        // object stands.
        effect.WorldPosition = place;
    }

    private Vector2? ToWorld(Vector2 point)
    {
        if ((worldCamera.Alive() ?? Camera.Main) is { } camera) return AdScreen.ToWorld(camera, point);
        if (!_hasWarnedOfCamera) Log.Warning("AdTapFeedbackInput requires a camera to convert pointer position to world position.");
        _hasWarnedOfCamera = true;
        return null;
    }
}
