/*
 * Draws a figure by placing each part of a drawing in the pose that the animator's motion gives it
 * at this moment. The constructor loads settings, drawing and motions and measures the figure
 * once. Draw and ShownBounds both go through Pose, which fills _shown with each part's own pose
 * and _places with its matrix, parents included. When the animator's Turn changes, Pose keeps the
 * last poses in _from, so that At can blend away from them. DrawParts then asks IsShown and ArtOf
 * which parts appear and with what art. The arrays of poses and matrices share the index of the
 * drawing's parts.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// A figure made of parts that an animator moves. What it does is worked out only when it is drawn, so that a fight
/// without a picture costs nothing.
/// </summary>
public sealed partial class CharacterRig : Renderer
{
    private const float BlinkEvery = 3.1f, BlinkLasts = 0.11f;
    private static int _made;

    private readonly RigDrawing _drawing;
    private readonly RigSettings _settings;
    private readonly float[] _late;
    private readonly PartPose[] _shown, _from;
    private readonly Matrix3x2[] _places;
    private readonly float[] _apart;
    private readonly int _eyes, _shut, _hairTop, _helmet;
    /// <summary>
    /// Gives ten offsets from 0 to 2.79 seconds, all within one BlinkEvery, so figures made one
    /// after another blink at different times; the eleventh shares the offset of the first.
    /// </summary>
    private readonly float _blinkPhase = _made++ % 10 * 0.31f;
    private readonly SKRect _bounds;
    private int _turn = -1;
    private float _fade;

    public CharacterRig(string name)
    {
        (_settings, _drawing, var motions) = RigSettings.Figure(name);
        _late = [.. _drawing.Parts.Select(p => _settings.late.GetValueOrDefault(p.Id) / 1000)];
        _shown = new PartPose[_drawing.Parts.Count];
        _from = new PartPose[_shown.Length];
        _places = new Matrix3x2[_shown.Length];
        _apart = new float[_shown.Length];
        _looks = new SpriteGroup?[Enum.GetValues<RigLayer>().Length];
        _isBare = new bool[_looks.Length];
        // The first motion copies these into _from and so starts from the rest pose.
        Array.Fill(_shown, PartPose.Rest);
        Array.Fill(_places, Matrix3x2.Identity);
        (_eyes, _shut) = (_drawing.IndexOf("eyes"), _drawing.IndexOf("eyes-shut"));
        (_hairTop, _helmet) = (_drawing.IndexOf("hair-top"), _drawing.IndexOf("helmet"));
        Animator = new Animator
        {
            Motions = motions,
            // A mark has told its mistake.
            Lacks = _drawing == RigDrawing.Missing ? null : motion => RigSettings.ReportLack(name, motion),
        };

        var standing = Around(_drawing.Parts.Where(p => !p.IsHidden));
        // The height runs from the top of the visible parts to the foot point, so what hangs below
        // the foot adds nothing.
        Size = new Vector2(standing.Width, _settings.foot.Y - standing.Top) * _settings.scale / Sprite.PixelsPerUnit;
        var all = Around(_drawing.Parts);
        all.Offset(-_settings.foot.X, -_settings.foot.Y);
        // Inflate adds on both sides: a box of 100 by 100 becomes 180 by 160.
        all.Inflate(all.Width * 0.4f, all.Height * 0.3f);
        _bounds = new SKRect(all.Left * _settings.scale, all.Top * _settings.scale, all.Right * _settings.scale,
            all.Bottom * _settings.scale);
    }

    public Animator Animator { get; }

    /// <summary>Width and height of the figure at rest, in units.</summary>
    public Vector2 Size { get; }

    public RigDrawing Drawing => _drawing;
    public string DrawingName => _settings.drawing;

    /// <summary>A hidden part that takes the place of the eyes whenever the motion has no face of its own.</summary>
    public string? Mood { get; set; }

    /// <summary>
    /// Needs at least one part with art, because Aggregate without a seed throws on an empty
    /// sequence.
    /// </summary>
    private static SKRect Around(IEnumerable<RigPart> parts) => parts
        .Where(p => p.Art is not null)
        .Select(p => p.Art!.Box)
        .Aggregate(SKRect.Union);

    protected internal override void OnCreated()
    {
        if (Animator.Object is null) Object.Add(Animator);
    }

    /// <summary>Room for the figure with everything it stretches out.</summary>
    public override SKRect LocalBounds => _bounds;

    public override SKRect ShownBounds
    {
        get
        {
            Pose();
            var all = SKRect.Empty;
            for (var i = 0; i < _places.Length; i++)
            {
                if ((_dress?[i].Instead ?? ArtOf(i)) is not { } art) continue;
                var one = _places[i].ToSkia().MapRect(art.Box);
                // The first box replaces the empty one, since a union with that would pull the
                // point 0, 0 into the bounds.
                all = all.IsEmpty ? one : SKRect.Union(all, one);
            }
            all.Offset(-_settings.foot.X, -_settings.foot.Y);
            return SKMatrix.CreateScale(_settings.scale, _settings.scale).MapRect(all);
        }
    }

    protected internal override void Draw(SKCanvas canvas, SKPaint? paint) => DrawParts(canvas, paint, null);

    /// <param name="instead">Is given each part that is shown, on its place, to draw it in another way.</param>
    internal void DrawParts(SKCanvas canvas, SKPaint? paint, Action<SKCanvas, Art, RigLayer?>? instead)
    {
        Pose();
        canvas.Save();
        // Points pass these steps from the last to the first: the foot point moves to the origin,
        // the scale applies, then Shake. Its squashing therefore leaves the foot where it is.
        Shake(canvas);
        canvas.Scale(_settings.scale);
        canvas.Translate(-_settings.foot.X, -_settings.foot.Y);
        var motion = Animator.Playing as PoseMotion;
        var blinks = _shut >= 0 && (Clock.Time + _blinkPhase) % BlinkEvery < BlinkLasts;
        for (var i = 0; i < _places.Length; i++)
        {
            var part = _drawing.Parts[i];
            if (part.Art is null || !IsShown(i, part, motion, blinks) || ArtOf(i) is not { } art) continue;
            canvas.Save();
            canvas.Concat(_places[i].ToSkia());
            if (instead is null)
            {
                (_dress?[i].Instead ?? art).Show(canvas, paint: paint);
                _dress?[i].Over?.Show(canvas, paint: paint);
            }
            else
            {
                instead(canvas, art, LayerOf(part.Id));
            }
            canvas.Restore();
        }
        canvas.Restore();
    }

    private bool IsShown(int i, RigPart part, PoseMotion? motion, bool blinks)
    {
        if (motion is not null)
        {
            if (Contains(motion.Shows, part.Id)) return true;
            if (Contains(motion.Hides, part.Id)) return false;
            // A motion that hides the eyes has a face of its own, so neither Mood nor blinking is
            // asked.
            if (Contains(motion.Hides, "eyes")) return IsThere(i, part);
        }
        // A Mood that the drawing doesn't have falls through, and the ordinary eyes stay.
        if (Mood is not null && (i == _eyes || part.Id == Mood) && _drawing.IndexOf(Mood) >= 0) return i != _eyes;
        if (blinks && (i == _eyes || i == _shut)) return i == _shut;
        return IsThere(i, part);
    }

    /// <summary>
    /// A hidden "hair-top" comes out when the helmet layer yields no art, as after Unequip.
    /// </summary>
    private bool IsThere(int i, RigPart part) => !part.IsHidden || (i == _hairTop && ArtOf(_helmet) is null);

    private static bool Contains(string[] ids, string id)
    {
        for (var i = 0; i < ids.Length; i++)
            if (ids[i] == id) return true;
        return false;
    }

    private void Pose()
    {
        // Without a pose motion the matrices stay as they were last worked out, and the figure
        // keeps that pose.
        if (Animator.Playing is not PoseMotion motion) return;
        if (_turn != Animator.Turn)
        {
            _turn = Animator.Turn;
            // Has to come before _shown is worked out anew, while it still holds the last poses of
            // the motion before.
            Array.Copy(_shown, _from, _shown.Length);
            Unwind(motion.Keys[0].Parts);
            // Only a motion that doesn't loop sets this. A loop blends in over the value the last
            // such motion left; before the first one it is 0, and a loop starts at once.
            if (!motion.Loops) _fade = motion.Fade;
        }
        for (var i = 0; i < _shown.Length; i++) _shown[i] = At(motion, i, Animator.Time - _late[i]);
        // A child multiplies by its parent's matrix, which must already be the one of this moment.
        foreach (var i in _drawing.ParentsFirst)
        {
            var part = _drawing.Parts[i];
            var (angle, x, y, width, height) = _shown[i];
            _places[i] = Matrix3x2.CreateScale(width, height, part.Pivot)
                * Matrix3x2.CreateRotation(angle * MathF.PI / 180, part.Pivot)
                * Matrix3x2.CreateTranslation(x, y);
            if (part.Parent >= 0) _places[i] *= _places[part.Parent];
        }
    }

    /// <summary>Counts the angles where the way begins so that every part turns to its next pose by the shorter side.</summary>
    private void Unwind(PartPose[] next)
    {
        foreach (var i in _drawing.ParentsFirst)
        {
            var parent = _drawing.Parts[i].Parent;
            // Adds what the parent still has to turn, so the shorter side is judged for the figure
            // as a whole. From 350 to 10 without a parent gives 340, so the start becomes -10 and
            // -20 is left. A child going from 170 to -20 under it gives 190 - 20 = 170 and keeps
            // its start, though 190 alone would have been unwound.
            var apart = _from[i].Angle - next[i].Angle + (parent < 0 ? 0 : _apart[parent]);
            var turns = MathF.Round(apart / 360) * 360;
            _from[i] = _from[i] with { Angle = _from[i].Angle - turns };
            _apart[i] = apart - turns;
        }
    }

    private PartPose At(PoseMotion motion, int part, float time)
    {
        var keys = motion.Keys;
        if (!motion.Loops)
        {
            // The way begins at whatever was shown before.
            var before = _from[part];
            foreach (var key in keys)
            {
                // A late part has a negative time at first and is held at the start of the way.
                // With keys of 0.1 and 0.2 seconds, a time of 0.15 is a quarter of the way from
                // the first to the second; past the end the last key stays.
                if (time < key.Seconds) return PartPose.Between(before, key.Parts[part], key.Ease(MathF.Max(0, time) / key.Seconds));
                time -= key.Seconds;
                before = key.Parts[part];
            }
            return before;
        }
        return Looped(motion, part, time) is var pose && Animator.Age < _fade
            ? PartPose.Between(_from[part], pose, Ease.InOut(Animator.Age / _fade))
            : pose;
    }

    private static PartPose Looped(PoseMotion motion, int part, float time)
    {
        var keys = motion.Keys;
        // A late part is still at the end of the round before: in a loop of 0.8 seconds, -0.05
        // becomes 0.75. One length is added, so the delay must not exceed it.
        if (time < 0) time += motion.Length;
        // The way to the first key begins at the last one, which closes the loop without a jump.
        var before = keys[^1].Parts[part];
        foreach (var key in keys)
        {
            if (time < key.Seconds) return PartPose.Between(before, key.Parts[part], key.Ease(time / key.Seconds));
            time -= key.Seconds;
            before = key.Parts[part];
        }
        return before;
    }
}
