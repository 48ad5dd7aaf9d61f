using SkiaSharp;

namespace Dunmere;

/// <summary>
/// The choice of one stat for a new level. A small number tells how often it may still be chosen before it has to wait for
/// the others; a lock stands for the last time, and on a locked stat the number tells how long it waits.
/// </summary>
public sealed class UpgradeCapButtonUI : Button
{
    private readonly Image _lock = new(Icons.Get("lock")) { Height = 40 };
    private readonly Image _key = new(Icons.Get("up")) { Height = 44, Anchor = Anchor.TopLeft, Margin = (-10, -4) };
    private readonly Label _info = new() { Size = new TextSize(32, IsOutlined: true) };
    private readonly Row _cap;
    private bool _isKey;

    public UpgradeCapButtonUI(HeroStat stat, string icon, string nameKey, ButtonStyle style)
    {
        Stat = stat;
        Name = $"Choose{stat}";
        Style = style;
        (Width, Height) = (236, 268);
        Padding = (14, 16);
        _cap = new Row { Gap = 6, Anchor = Anchor.TopRight, Margin = (0, 6, 10, 0), Children = { _lock, _info } };
        Children.Add(new Image(Icons.Get(icon)) { Height = 132, Anchor = Anchor.TopCenter, Margin = (0, 24, 0, 0) });
        Children.Add(new Label(nameKey) { Size = TextSize.Button, Align = Align.Center, Anchor = Anchor.StretchBottom });
        Children.Add(_cap);
        Children.Add(_key);
        Click = OnButtonClick;
    }

    public HeroStat Stat { get; }

    /// <summary>Shows how this stat stands to the others; a threshold below 1 knows no locks.</summary>
    public void Refresh(int threshold, SKColor normal, SKColor warning)
    {
        var (rank, min, max) = (UpgraderMenu.GetRankByStat(Stat), UpgraderMenu.GetMinUpgradeRank(), UpgraderMenu.GetMaxUpgradeRank());
        var isCapped = threshold >= 1 && max - min >= threshold;
        var isLocked = isCapped && rank == max;
        _isKey = isCapped && Stat == UpgraderMenu.GetKeyStat();
        Interactable = !isLocked;
        _key.Active = isCapped && !isLocked && rank == min;
        var steps = isLocked ? UpgraderMenu.StepsToUnlock(Stat, threshold) : UpgraderMenu.StepsToBlock(Stat, threshold);
        _cap.Active = threshold >= 1 && !_isKey;
        _lock.Active = isLocked || steps == 1;
        _info.Active = isLocked || steps != 1;
        _info.Text = DunmereTextFormat.FormatInteger(steps);
        _info.Colour = steps == 1 && !isLocked ? warning : normal;
    }

    private void OnButtonClick()
    {
        if (UpgraderMenu.instance.Alive() is not { } hub) return;
        switch (Stat)
        {
            case HeroStat.HP: hub.BT_AddHP(); break;
            case HeroStat.ATK: hub.BT_AddATK(); break;
            default: hub.BT_AddDEF(); break;
        }
    }
}
