using System.Numerics;

namespace Engine;

/// <summary>Leads the camera on its object: a little ahead of the one it follows, and calm about every hop he makes.</summary>
public sealed class CameraController : Component
{
    private Camera? _camera;
    private float _lead;
    private float _ground;
    private bool _isThere;

    /// <summary>Who is followed; the player's character when it is not set.</summary>
    public Character? Target;

    /// <summary>Half the height of the view: near while he stands, far while he runs.</summary>
    public float MinimumZoom = 7, MaximumZoom = 7;

    /// <summary>How far it looks ahead of him, in units.</summary>
    public float Lead = 3;

    /// <summary>Where the ground lies in the view: 0 in the middle, 1 at the lower edge.</summary>
    public float GroundLine = 0.567f;

    /// <summary>The part of the world that may be seen; none has no limits.</summary>
    public Box? Limits;

    protected internal override void OnCreated() => _camera = Get<Camera>();

    protected internal override void OnLateFrame()
    {
        if (_camera is null || (Target ??= Targets.Player) is not { } target) return;
        var seconds = Clock.DeltaTime;
        var runs = target.Movement == MovementState.Run;
        var at = target.Object.WorldPosition;
        // The height follows when he has landed, or when he is far above the ground that he left, or below it.
        if (target.Get<Body>() is { IsGrounded: true } || at.Y < _ground || at.Y > _ground + _camera.Zoom * 0.6f)
            _ground += (at.Y - _ground) * Share(5, seconds);
        // However deep he falls, his feet stay in the picture.
        _ground = MathF.Min(_ground, at.Y + _camera.Zoom * 0.25f);
        _lead += (Lead * target.Side - _lead) * Share(2.2f, seconds);
        var zoom = _camera.Zoom + ((runs ? MaximumZoom : MinimumZoom) - _camera.Zoom) * Share(1.5f, seconds);
        if (!_isThere)
        {
            _isThere = true;
            _ground = at.Y;
            _lead = Lead * target.Side;
            zoom = runs ? MaximumZoom : MinimumZoom;
        }
        _camera.IsZooming = MinimumZoom < MaximumZoom;
        _camera.Zoom = Math.Clamp(zoom, MinimumZoom, MaximumZoom);
        Object.WorldPosition = Within(new Vector2(at.X + _lead, _ground + GroundLine * _camera.Zoom), _camera.ViewSize / 2);
    }

    private Vector2 Within(Vector2 place, Vector2 half)
    {
        if (Limits is not { } limits) return place;
        return new Vector2(Clamp(place.X, limits.Left + half.X, limits.Right - half.X),
            Clamp(place.Y, limits.Bottom + half.Y, limits.Top - half.Y));

        static float Clamp(float value, float low, float high) => low > high ? (low + high) / 2 : Math.Clamp(value, low, high);
    }

    /// <summary>How much of a way is made in a time, the same at every frame rate.</summary>
    private static float Share(float speed, float seconds) => 1 - MathF.Exp(-speed * seconds);
}
