/*
 * Shows one stat as a card that can be chosen when a level is spent. ShowGain fills in the numbers
 * and Refresh decides from the ranks of the stats whether the card is locked and what its foot
 * says. A press is handed to the hub, which does the raising; the card itself changes no stat.
 * StatChoice counts the cards that take input to pick its invitation, so Refresh has to come
 * before its Describe.
 */
using SkiaSharp;

namespace Dunmere;

/// <summary>
/// The choice of one stat for a new level: what it is good for, what it would gain, and at its foot how it stands to the
/// cap that keeps the three stats together.
/// </summary>
public sealed class UpgradeCapButtonUI : Pressable
{
    private const float Lip = 14;

    private readonly Swatch _colours;
    private readonly Label _gain = new() { Name = "Gain", Size = new TextSize(72, IsOutlined: true), Align = Align.Center, Height = 76 };
    private readonly Label _now = new() { Size = 32, MinSize = 18, Width = 96, Align = Align.End, Colour = Palette.QuietText };
    private readonly Label _then = new()
    {
        Name = "Raised", Size = 32, MinSize = 18, Width = 96, Align = Align.Start, Colour = Palette.Healed,
    };
    private readonly Image _mark = new() { Height = 32 };
    private readonly Label _cap = new() { Name = "Cap", Size = new TextSize(24, IsOutlined: true), MinSize = 18 };
    private readonly Column _offer;

    public UpgradeCapButtonUI(HeroStat stat, string icon, string nameKey, Swatch colours)
    {
        Stat = stat;
        Name = $"Choose{stat}";
        _colours = colours;
        (Width, Height) = (288, 500);
        // The lip of the button is added at the bottom, so that the foot of the card stands above
        // it.
        Padding = (14, 18, 14, Lip + 12);
        Children.Add(_offer = new Column
        {
            Anchor = Anchor.StretchTop, Gap = 6, Children =
            {
                new Label(nameKey) { Size = TextSize.Button, Align = Align.Center, Width = 260 },
                new Image(Icons.Get(icon)) { Height = 116 },
                _gain,
                new Inset
                {
                    Width = 256, Height = 54, Radius = 27, Padding = 0,
                    Children =
                    {
                        new Row
                        {
                            Gap = 4, Pack = Align.Center,
                            Children =
                            {
                                _now,
                                new Image(Icons.Get("right")) { Height = 26 },
                                _then,
                            },
                        },
                    },
                },
                new Label($"about_{nameKey}")
                {
                    Size = new TextSize(25, IsOutlined: true), Wraps = true, Align = Align.Center, Width = 252, Height = 80,
                },
            },
        });
        Children.Add(new Row { Anchor = Anchor.StretchBottom, Height = 36, Gap = 6, Pack = Align.Center, Children = { _mark, _cap } });
        Click = OnButtonClick;
    }

    public HeroStat Stat { get; }

    /// <summary>What the card promises, bonuses included.</summary>
    public int Gain { get; private set; }

    /// <summary>The hero's value as it is, and as this choice would leave it.</summary>
    public void ShowGain(int now, int then)
    {
        (_now.Text, _then.Text) = (DunmereTextFormat.FormatWholeNumber(now), DunmereTextFormat.FormatWholeNumber(then));
        // The gain is the difference of the two totals shown: from 40 to 46 the card promises +6.
        Gain = then - now;
        _gain.Text = $"+{DunmereTextFormat.FormatWholeNumber(Gain)}";
    }

    /// <summary>Shows how this stat stands to the others; a threshold below 1 knows no locks.</summary>
    public void Refresh(int threshold, SKColor normal, SKColor warning)
    {
        var (rank, min, max) = (UpgraderMenu.GetRankByStat(Stat), UpgraderMenu.GetMinUpgradeRank(), UpgraderMenu.GetMaxUpgradeRank());
        // The cap bites once the highest and lowest rank are a full threshold apart. With
        // threshold 3, ranks 4, 2 and 1 are capped, while 3, 2 and 1 are not.
        var isCapped = threshold >= 1 && max - min >= threshold;
        // Only a stat at the highest rank is locked, and two that share it are locked together.
        // Those below stay open, so the gap can be closed again.
        var isLocked = isCapped && rank == max;
        // The number changes its meaning with the lock: steps until the card opens, or steps until
        // it closes. The text chosen below has to match.
        var steps = isLocked ? UpgraderMenu.StepsToUnlock(Stat, threshold) : UpgraderMenu.StepsToBlock(Stat, threshold);
        // The first case that fits wins, so the order matters: a lock hides everything else, and
        // opening another stat, or helping to, is told before the warning that this is the last
        // pick. Only that warning takes the warning colour.
        var (key, mark, colour) = isLocked ? (UpgraderMenu.DoOthersShare(Stat) ? "level_waits_for_both" : "level_waits", "lock", normal)
            : UpgraderMenu.Unlocks(Stat, threshold) ? ("level_opens", "up", normal)
            : isCapped && Stat == UpgraderMenu.GetKeyStat() ? ("level_helps_open", "up", normal)
            : steps == 1 ? ("level_last_pick", "lock", warning)
            : ("level_picks_left", null, normal);
        Interactable = !isLocked;
        _offer.Opacity = isLocked ? 0.5f : 1;
        // Without a threshold the foot is hidden, though its text is still set.
        _cap.Active = threshold >= 1;
        (_cap.Text, _cap.Colour) = (SkillText.FormatLocalizedValue(key, steps, "@"), colour);
        _mark.Active = threshold >= 1 && mark is not null;
        // The last case has no mark; the old sprite then stays in place, hidden by the line above.
        if (mark is not null) _mark.Sprite = Icons.Get(mark);
    }

    protected override float Swell => base.Swell * State switch { ButtonState.Pressed => 0.97f, ButtonState.Hover => 1.02f, _ => 1 };

    protected override void OnDraw(SKCanvas canvas) => Kit.Button(canvas, SKRect.Create(RectSize), _colours, State, 32, Lip);

    private void OnButtonClick()
    {
        // Without a living hub the press does nothing.
        if (UpgraderMenu.instance.Alive() is not { } hub) return;
        switch (Stat)
        {
            case HeroStat.HP: hub.BT_AddHP(); break;
            case HeroStat.ATK: hub.BT_AddATK(); break;
            // Any stat but the two above ends up here, so a new one would raise DEF until it gets
            // its own case.
            default: hub.BT_AddDEF(); break;
        }
    }
}
