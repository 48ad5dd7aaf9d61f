/*
 * Draws the rebirth as a function of the seconds since Begin, with no state carried from frame to
 * frame. Before Burst the feathers close in on a growing flame; after it the flame is gone and the
 * hero and his new life's number appear. OnRefresh sets the poses, OnDraw the dark ground and
 * OnDrawOver the flash, all from the same Time.
 */
using System.Numerics;
using SkiaSharp;
using vendrel.localization;

namespace Dunmere;

/// <summary>Feathers whirl into a flame, the flame bursts, and the hero stands in its place.</summary>
public sealed class RebirthBlaze : Pressable
{
    /// <summary>When the bells of the sound strike.</summary>
    private const float Burst = 0.85f;

    private const int Feathers = 18;

    private readonly Celebration _feast = new() { SunHeight = 20 };
    private readonly Image _flame = new(PrestigeIcons.Rebirth) { Height = 420, Anchor = Anchor.Center };
    private readonly Image[] _feathers =
        [.. Enumerable.Range(0, Feathers).Select(_ => new Image(PrestigeIcons.Currency) { Height = 112, Anchor = Anchor.Center })];
    private readonly CharacterRig _rig = new("hero");
    private readonly Label _life = new() { Name = "NewLife", Size = new TextSize(56, IsOutlined: true), Align = Align.Center };
    private readonly Column _reborn;
    private double _since;

    public RebirthBlaze() : base("RebirthBlaze")
    {
        Anchor = Anchor.Stretch;
        _reborn = new Column
        {
            Anchor = Anchor.Center, Gap = 20,
            Children =
            {
                new Label("prestige_reborn") { Size = TextSize.Play, Colour = Palette.Gold, Align = Align.Center },
                new Figure(new SceneObject("Hero") { Components = { _rig } }) { Zoom = 1.5f, Width = 460, Height = 540 },
                _life,
            },
        };
        Children.Add([_feast, .. _feathers, _flame, _reborn]);
    }

    private float Time => (float)(Clock.RealTime - _since);

    protected override float Swell => 1;

    public void Begin()
    {
        _since = Clock.RealTime;
        _rig.ManualUpdate();
        // Lives count from 1 and PrestigeLevel from 0, so a level of 1 reads as life 2.
        var life = DunmereTextFormat.FormatWholeNumber(Logic.PrestigeLevel + 1);
        _life.Text = DunmereTextFormat.ReplaceSpecialSymbols(Localization.Get("prestige_life"), life, "", "");
        // Sets the opening pose at once, so that the end of an earlier showing is not seen.
        OnRefresh();
    }

    protected override void OnRefresh()
    {
        var gathered = Math.Min(Time / Burst, 1);
        var after = Time - Burst;
        _flame.Active = after < 0;
        // The flame grows from 0.15 to its full size, and the sine makes it tremble by 0.04 either
        // way.
        _flame.Scale = new Vector2(0.15f + 0.85f * Ease.InOut(gathered) + 0.04f * MathF.Sin(Time * 40));
        _feast.Opacity = _reborn.Opacity = after < 0 ? 0 : 1;
        _reborn.Scale = new Vector2(0.5f + 0.5f * Ease.Overshoot(Math.Clamp(after / 0.45f, 0, 1)));

        // They spiral in, are thrown out again and then circle the hero.
        var reach = after < 0 ? 1000 * (1 - gathered * gathered) : 640 * Ease.Out(Math.Min(after / 0.7f, 1));
        // The turn has reached 4 radians at the burst and goes on from 4, so the circling does not
        // jump. The reach above is 1000 at the start, 750 halfway and 0 at the burst, then grows
        // to 640 within 0.7 seconds.
        var turn = after < 0 ? 4 * gathered * gathered : 4 + after * 0.5f;
        for (var i = 0; i < Feathers; i++)
        {
            var angle = turn + i * MathF.Tau / Feathers;
            // The factor 0.74 flattens the circle. Odd feathers fly 1.2 times as far, which makes
            // two rings: 640 and 768 at the end.
            _feathers[i].Offset = new Vector2(MathF.Cos(angle), 0.74f * MathF.Sin(angle)) * reach * (i % 2 == 0 ? 1 : 1.2f);
            _feathers[i].Rotation = -float.RadiansToDegrees(angle);
        }
    }

    protected override void OnDraw(SKCanvas canvas) => canvas.DrawColor(Palette.Ink.Fade(Math.Min(Time / 0.3f, 1)), SKBlendMode.SrcOver);

    protected override void OnDrawOver(SKCanvas canvas)
    {
        // Rises over the last 0.12 seconds before the burst and fades over the 0.4 after it: at
        // 0.79 and at 1.05 seconds it is about one half. Earlier and later it is negative, and
        // nothing is drawn.
        var flash = Time < Burst ? 1 - (Burst - Time) / 0.12f : 1 - (Time - Burst) / 0.4f;
        if (flash > 0) canvas.DrawColor(Palette.Cream.Fade(flash), SKBlendMode.SrcOver);
    }
}
