using System.Numerics;

namespace Dunmere;

// What it looks like.
public sealed partial class GameMenu
{
    private readonly BoosterLamp _damageLamp = new(ArtLibrary.Sprite("icons/booster-double-damage")), _hpLamp = new(ArtLibrary.Sprite("icons/booster-double-hp")), _xpLamp = new(ArtLibrary.Sprite("icons/booster-xp-boost"));
    private readonly StatPill _attack = new("atk"), _shield = new("def"), _crit = new("crit"), _regen = new("regen"), _leech = new("leech"), _burn = new("burn");
    private Button? _speed;
    private bool _canExit;

    protected override SceneObject Layout() => new Widget("Battle")
    {
        Children =
        {
            new Row("Boosters") { Gap = 24, Anchor = Anchor.TopLeft, Margin = (40, 42, 0, 0), Children = { _damageLamp, _hpLamp, _xpLamp } },
            new Row("Stats") { Gap = 20, Anchor = Anchor.TopLeft, Margin = (44, 168, 0, 0), Children = { _attack, _shield, _crit, _regen, _leech, _burn } },
            new ProgressBar { Anchor = Anchor.TopCenter, Margin = (0, 52, 0, 0) },
            new Row("Corner")
            {
                Gap = 20, Anchor = Anchor.TopRight, Margin = (0, 44, 36, 0),
                Children =
                {
                    (_speed = new Button { Name = "Speed", Text = "x1", Width = 100, Height = 76, Padding = (8, 4), Click = BT_ToggleBattleSpeed, ShowWhen = () => DataManager.instance is { DebugBattleSpeedControlsEnabled: true } }),
                    new Button { Name = "ExitBattle", Style = ButtonStyle.Danger, Icon = ArtLibrary.Sprite("icons/close"), IconSize = 44, Width = 76, Height = 76, Padding = 0, Click = BT_ExitBattle, ShowWhen = () => _canExit },
                },
            },
            Shot("ArrowLeft", "bowleft", left: true, Anchor.BottomLeft, (40, 0, 0, 40)),
            Shot("ArrowRight", "bowshot", left: false, Anchor.BottomRight, (0, 0, 40, 40)),
            new ChargeButton("Freeze", "freeze", ButtonStyle.Frost, () => countFrozen, 120, 120) { Anchor = Anchor.BottomLeft, Margin = (268, 0, 0, 40) },
            new ChargeButton("Invincible", "invincible", ButtonStyle.Watch, () => countInvincible, 120, 120) { Click = BT_Invincible, CountsLeft = true, Anchor = Anchor.BottomRight, Margin = (0, 0, 268, 40) },
        },
    };

    private ChargeButton Shot(string name, string icon, bool left, Anchor anchor, Edges margin) =>
        new(name, icon, ButtonStyle.Pay, () => countArrow, 196, 148) { Click = () => BT_FireBow(left), CountsLeft = !left, Anchor = anchor, Margin = margin };

    private void UpdateBoosterIcons()
    {
        _damageLamp.IsUnlocked = Logic.Iap1 || Logic.FoundBooster_4;
        _hpLamp.IsUnlocked = Logic.Iap2 || Logic.FoundBooster_5;
        _xpLamp.IsUnlocked = Logic.IapXp || Logic.FoundBooster_1;
        _damageLamp.IsLit = _isSetUp && _doubleDamage;
        _hpLamp.IsLit = _isSetUp && _doubleHP;
        _xpLamp.IsLit = _isSetUp && _xpBoost;
        foreach (var lamp in new[] { _damageLamp, _hpLamp, _xpLamp }) lamp.Active = lamp.IsLit || lamp.IsUnlocked;
    }

    private void UpdateStats()
    {
        _attack.Show(_player?.attack ?? 0, DunmereTextFormat.FormatWholeNumber(_player?.attack ?? 0));
        _shield.Show(_player?.shield ?? 0, DunmereTextFormat.FormatWholeNumber(_player?.shield ?? 0));
        _crit.Show(DataManager.CritTotal, DunmereTextFormat.FormatPercent(DataManager.CritTotal, "0.#"));
        _regen.Show(DataManager.RegenTotal, DunmereTextFormat.FormatPercent(DataManager.RegenTotal, "0.#"));
        _leech.Show(DataManager.LeechTotal, DunmereTextFormat.FormatPercent(DataManager.LeechTotal, "0.#"));
        _burn.Show(DataManager.BurnTotal, DunmereTextFormat.FormatPercent(DataManager.BurnTotal, "0.#"));
    }
}

/// <summary>A small value with its icon; hidden while there is nothing to tell.</summary>
internal sealed class StatPill : Widget
{
    private readonly Label _value = new() { Size = 25, Anchor = Anchor.Stretch, Align = Align.Center, Margin = (42, 0, 12, 0) };

    public StatPill(string icon)
    {
        (Width, Height, Active) = (104, 38, false);
        Children.Add(_value);
        Children.Add(new Image(ArtLibrary.Sprite("icons/" + icon)) { Height = 36, Anchor = Anchor.LeftCenter, Offset = new Vector2(4, 0) });
    }

    public void Show(float value, string text)
    {
        Active = value > 0;
        _value.Text = text;
    }

    protected override void OnDraw(SkiaSharp.SKCanvas canvas) => Kit.Pill(canvas, SkiaSharp.SKRect.Create(RectSize));
}

/// <summary>A button with so many uses; it goes with the last one.</summary>
internal sealed class ChargeButton : Button
{
    private readonly Badge _count;

    public ChargeButton(string name, string icon, ButtonStyle style, Func<int> charges, float width, float height)
    {
        (Name, Style, Width, Height, Padding) = (name, style, width, height, 0);
        Icon = ArtLibrary.Sprite("icons/" + icon);
        IconSize = height * 0.72f;
        ShowWhen = () => charges() > 0;
        Children.Add(_count = new Badge(charges) { IsQuiet = true, Anchor = Anchor.TopRight, Pivot = new Vector2(0.5f), Offset = new Vector2(-20, 2) });
    }

    /// <summary>The number stands on the left corner.</summary>
    public bool CountsLeft
    {
        set => (_count.Anchor, _count.Offset) = value ? (Anchor.TopLeft, new Vector2(22, 2)) : (Anchor.TopRight, new Vector2(-20, 2));
    }
}
