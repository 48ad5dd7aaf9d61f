/*
 * Grows a banner with a master's name and title when he begins his entrance and shrinks it when
 * that phase ends. OnRefresh compares the phase with _isUp, so each change starts one animation
 * and the refreshes between do nothing.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>Calls out the name of a master while he makes his entrance.</summary>
public sealed class MasterBanner : Widget
{
    /// <summary>What stays free on both sides, for the hero's values.</summary>
    private const float Beside = 460;

    private const float Widest = 820;

    private readonly Banner _name = new()
    {
        Anchor = Anchor.TopCenter, Height = 120, Label = { Name = "MasterCall", Size = new TextSize(76, true, true) },
    };

    private readonly Label _title = new() { Size = new TextSize(38, true), Colour = Palette.Hex(0xFFE48A), Anchor = Anchor.BottomCenter };
    private bool _isUp;

    public MasterBanner() : base("MasterBanner")
    {
        (Width, Height, IgnoresInput, Scale) = (Widest, 176, true, Vector2.Zero);
        Children.Add([_name, _title]);
    }

    protected override void OnRefresh()
    {
        var entering = Master.Current is { Phase: MasterPhase.Enters } master ? master : null;
        if (_isUp == entering is not null) return;
        _isUp = !_isUp;
        if (entering is null)
        {
            // The keys are left as they are, so the words stay readable while the banner shrinks.
            this.ScaleTo(0, 0.18f).With(Ease.In).After(0.3f);
            return;
        }
        // An interface 1600 wide leaves 1600 - 920 = 680; from 1740 on, the width stays at 820.
        Width = _name.Width = Math.Min(Widest, Interface.Size.Width - 2 * Beside);
        (_name.Label.Key, _title.Key) = (entering.Kind.NameKey, entering.Kind.NameKey + "_title");
        this.ScaleTo(1, 0.3f).With(Ease.Overshoot).After(0.3f);
    }
}
