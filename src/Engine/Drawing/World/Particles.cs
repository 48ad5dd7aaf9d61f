using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>From the least to the most: each particle gets a value between them.</summary>
public readonly record struct Spread(float Least, float Most)
{
    public static implicit operator Spread(float value) => new(value, value);
    public static implicit operator Spread((float Least, float Most) values) => new(values.Least, values.Most);
    internal float At(float share) => Least + (Most - Least) * share;
}

/// <summary>
/// Many small pictures that fly off and fade: dust, sparks, coins. What a designer sets are the fields; lengths are in
/// units, angles in degrees, counter-clockwise from the right.
/// </summary>
public sealed class Particles : Renderer
{
    private struct Particle
    {
        public Vector2 Position, Velocity;
        public float Age, Life, Size, Angle, Spin;
        public int Picture;
    }

    private Particle[] _particles = new Particle[16];
    private SlowPicture? _masked;
    private int _count;
    private float _debt;
    private float _time;
    private uint _seed = 0x9E3779B9;

    /// <summary>The pictures; each particle takes one of them.</summary>
    public IReadOnlyList<Art> Pictures { get; set; } = [];

    /// <summary>How many fly off when it is played.</summary>
    public int Burst { get; set; }

    /// <summary>How many fly off in a second while it plays.</summary>
    public float Rate { get; set; }

    /// <summary>Seconds that it plays; 0 goes on until it is stopped.</summary>
    public float Duration { get; set; } = 1;

    public Spread Life { get; set; } = (0.4f, 0.8f);
    public Spread Speed { get; set; } = (1, 3);
    public Spread Direction { get; set; } = (0, 360);

    /// <summary>Height of the picture in units.</summary>
    public Spread Size { get; set; } = (0.2f, 0.4f);

    /// <summary>How large it is at its end, as a share of its first size.</summary>
    public float Growth { get; set; } = 1;

    public Spread Spin { get; set; } = 0;
    public Vector2 Gravity { get; set; }

    /// <summary>Share of its speed that a particle loses in a second.</summary>
    public float Drag { get; set; }

    /// <summary>Width and height of the place where they begin.</summary>
    public Vector2 Area { get; set; }

    /// <summary>Particles stay in the world when their object moves on.</summary>
    public bool StayInWorld { get; set; } = true;

    public bool PlaysOnEnable { get; set; } = true;

    /// <summary>Moves on while the game stands still.</summary>
    public bool IgnoresTimeScale { get; set; }

    /// <summary>Two that play side by side need different numbers here, or they scatter alike.</summary>
    public uint Variant { init => _seed *= 2 * value + 1; }

    public bool IsPlaying { get; private set; }
    public bool IsAlive => _count > 0 || IsPlaying;
    public int Count => _count;

    internal override bool IsPlacedInWorld => StayInWorld;

    /// <summary>Starts from the beginning; what is in the air flies on.</summary>
    public void Play()
    {
        IsPlaying = Rate > 0;
        _time = _debt = 0;
        Emit(Burst);
    }

    /// <summary>Lets nothing new fly off.</summary>
    public void Stop() => IsPlaying = false;

    public void Clear() => _count = 0;

    /// <summary>Clears and plays all particles of an object and below it.</summary>
    public static void Restart(SceneObject root)
    {
        foreach (var particles in root.AllInChildren<Particles>())
        {
            particles.Clear();
            particles.Play();
        }
    }

    /// <summary>Lets some fly off now.</summary>
    public void Emit(int count)
    {
        var origin = StayInWorld ? Object.WorldPosition : Vector2.Zero;
        for (var i = 0; i < count; i++)
        {
            if (_count == _particles.Length) Array.Resize(ref _particles, _count * 2);
            var (sin, cos) = MathF.SinCos(Direction.At(Next()) * MathF.PI / 180);
            _particles[_count++] = new Particle
            {
                Position = origin + new Vector2((Next() - 0.5f) * Area.X, (Next() - 0.5f) * Area.Y),
                Velocity = new Vector2(cos, sin) * Speed.At(Next()),
                Life = Math.Max(0.01f, Life.At(Next())),
                Size = Size.At(Next()),
                Angle = Spin == default ? 0 : Next() * 360,
                Spin = Spin.At(Next()),
                Picture = (int)(Next() * Pictures.Count),
            };
        }
    }

    protected internal override void OnEnabled()
    {
        if (PlaysOnEnable) Play();
    }

    protected internal override void OnDisabled()
    {
        Clear();
        Stop();
    }

    protected internal override void OnDestroyed() => _masked?.Dispose();

    protected internal override void OnFrame() => Simulate(IgnoresTimeScale ? Clock.UnscaledDeltaTime : Clock.DeltaTime);

    /// <summary>Moves on by so many seconds in one step, as each frame does.</summary>
    public void Simulate(float seconds)
    {
        if (seconds <= 0) return;
        if (IsPlaying)
        {
            _time += seconds;
            _debt += Rate * seconds;
            Emit((int)_debt);
            _debt -= (int)_debt;
            if (Duration > 0 && _time >= Duration) IsPlaying = false;
        }
        var keep = Math.Max(0, 1 - Drag * seconds);
        for (var i = _count - 1; i >= 0; i--)
        {
            ref var p = ref _particles[i];
            p.Age += seconds;
            if (p.Age >= p.Life)
            {
                p = _particles[--_count];
                continue;
            }
            p.Velocity = (p.Velocity + Gravity * seconds) * keep;
            p.Position += p.Velocity * seconds;
            p.Angle += p.Spin * seconds;
        }
    }

    /// <summary>How they look within the shapes that mask them, some thirty times a second.</summary>
    internal SlowPicture Masked => _masked ??= new SlowPicture(1 / 32.0);

    /// <summary>The box round all that fly now, however they are turned, in reference pixels.</summary>
    internal SKRect MeasureFlying()
    {
        var all = SKRect.Empty;
        for (var i = 0; i < _count; i++)
        {
            ref var p = ref _particles[i];
            var reach = p.Size * Math.Max(1, Growth) * Sprite.PixelsPerUnit;
            var one = SKRect.Create(p.Position.X * Sprite.PixelsPerUnit - reach, -p.Position.Y * Sprite.PixelsPerUnit - reach,
                2 * reach, 2 * reach);
            all = all.IsEmpty ? one : SKRect.Union(all, one);
        }
        return all;
    }

    protected internal override void Draw(SKCanvas canvas, SKPaint? paint)
    {
        if (Pictures.Count == 0) return;
        for (var i = 0; i < _count; i++)
        {
            ref var p = ref _particles[i];
            var age = p.Age / p.Life;
            var art = Pictures[Math.Min(p.Picture, Pictures.Count - 1)];
            var scale = p.Size * Sprite.PixelsPerUnit * (1 + (Growth - 1) * age) / art.Size.Height;
            canvas.Save();
            canvas.Translate(p.Position.X * Sprite.PixelsPerUnit, -p.Position.Y * Sprite.PixelsPerUnit);
            if (p.Angle != 0) canvas.RotateDegrees(-p.Angle);
            var (width, height) = (art.Size.Width * scale, art.Size.Height * scale);
            // Fades in the last two fifths of its life.
            art.ShowInPassing(canvas, SKRect.Create(-width / 2, -height / 2, width, height),
                Paints.For(Colour, Opacity * Math.Min(1, (1 - age) * 2.5f), Flash, FlashColour));
            canvas.Restore();
        }
    }

    /// <summary>Scatter is for the eye alone: it must not take draws from the chance source that rules depend on.</summary>
    private float Next()
    {
        _seed ^= _seed << 13;
        _seed ^= _seed >> 17;
        _seed ^= _seed << 5;
        return (_seed >> 8) / 16777216f;
    }
}
