/*
 * Builds the widget tree of the battle screen and fills its lamps and stat pills. Buttons and
 * sockets read the charge counts and _atStart through lambdas, so spending a charge needs no call
 * here. Lamps and pills are pushed instead: whoever changes a booster or the hero's numbers must
 * call UpdateBoosterIcons or UpdateStats. Both treat everything as unlit or zero until SetUp sets
 * _isSetUp, half a second after Show.
 */
namespace Dunmere;

// What it looks like.
public sealed partial class GameMenu
{
    private readonly BoosterLamp _damageLamp = new("doubleDamage", "booster-double-damage"), _hpLamp = new("doubleHP", "booster-double-hp"),
        _xpLamp = new("xpBoost", "booster-xp-boost");
    private readonly Row _lamps = new("Boosters") { Gap = 34, Margin = (12, 0, 0, 10) };
    private readonly StatPill _attack = new("atk"), _shield = new("def"), _crit = new("crit"), _regen = new("regen"),
        _leech = new("leech"), _burn = new("burn");

    private readonly Panel _freezeText = new()
    {
        Name = "FreezeHint", Active = false, IgnoresInput = true, Radius = 24, Padding = (28, 18, 28, 26),
        Anchor = Anchor.BottomLeft, Margin = (40, 0, 0, 220),
        Components = { new TutorialFreeze() },
        Children = { new Label("tutorial_freeze") { Size = 26, Width = 540, Wraps = true, Align = Align.Center } },
    };

    /// <summary>
    /// Null until Layout has run; UpdateSpeedLabel then returns without remembering the time scale,
    /// so the label is still written later.
    /// </summary>
    private Button? _speed;
    private ChargeButton _dome = null!;
    /// <summary>
    /// Decided once in each Show from the player's progress, and only read by the leave button.
    /// </summary>
    private bool _canExit;

    public GameMenu() => _lamps.Children.Add([_damageLamp, _hpLamp, _xpLamp]);

    /// <summary>
    /// Only a won battle hides the tree; with no Universe it stays visible.
    /// </summary>
    protected override SceneObject Layout() => new Widget("Battle")
    {
        ShowWhen = static () => Universe.instance is not { IsWon: true },
        Children =
        {
            new DistressEdges(),
            new Column("Helpers")
            {
                Gap = 16, Align = Align.Start, Anchor = Anchor.TopLeft, Margin = (40, 44, 0, 0),
                Children =
                {
                    _lamps,
                    new Grid("Stats") { Columns = 3, Gap = 12, Children = { _attack, _shield, _crit, _regen, _leech, _burn } },
                },
            },
            new ProgressBar { Anchor = Anchor.TopCenter, Margin = (0, 52, 0, 0) },
            new MasterBanner { Anchor = Anchor.TopCenter, Margin = (0, 150, 0, 0) },
            new MasterBar { Anchor = Anchor.BottomCenter, Margin = (0, 0, 0, 58) },
            new Row("Corner")
            {
                Gap = 20, Anchor = Anchor.TopRight, Margin = (0, 44, 36, 0),
                Children =
                {
                    (_speed = new Button
                    {
                        Name = "Speed", Text = "x1", Width = 100, Height = 76, Padding = (8, 4), Click = BT_ToggleBattleSpeed,
                        ShowWhen = () => DataManager.instance is { DebugBattleSpeedControlsEnabled: true },
                    }),
                    new Button("battle_leave")
                    {
                        Name = "ExitBattle", Style = ButtonStyle.Danger, Icon = Icons.Get("leave"), IconSize = 48, Height = 76,
                        Size = new TextSize(28, true, true), Padding = (16, 6), Click = BT_ExitBattle, ShowWhen = () => _canExit,
                    },
                },
            },
            Shot("ArrowLeft", "bowleft", left: true, Anchor.BottomLeft, (40, 0, 0, 40)),
            Shot("ArrowRight", "bowshot", left: false, Anchor.BottomRight, (0, 0, 40, 40)),
            Ice(),
            Dome(),
            _freezeText,
        },
    };

    /// <summary>
    /// Both bow buttons draw on the same countArrow, so the last arrow shot to one side empties the
    /// other too.
    /// </summary>
    private Widget[] Shot(string name, string icon, bool left, Anchor anchor, Edges margin)
    {
        var button = new ChargeButton(name, icon, ButtonStyle.Pay, () => countArrow, 196, 148)
        {
            Click = () => BT_FireBow(left), CountsLeft = !left, Anchor = anchor, Margin = margin,
        };
        // The socket's condition needs arrows at the start and none now: 3 at the start and 3
        // shots show it, while a battle begun without arrows never does. Before SetUp _atStart is
        // zero, so the empty counts of the first moments don't pass for spent ones.
        return [new SpentSocket(button, icon, () => _atStart.Arrows > 0 && countArrow == 0), button];
    }

    private Widget[] Ice()
    {
        var counter = new IceCounter(() => countFrozen) { Click = ExplainFreeze, Anchor = Anchor.BottomLeft, Margin = (256, 0, 0, 40) };
        return [new SpentSocket(counter, "freeze", () => _atStart.Freezes > 0 && countFrozen == 0), counter];
    }

    private Widget[] Dome()
    {
        // Kept in a field because BT_Invincible renews this button after each charge it spends.
        _dome = new ChargeButton("Invincible", "invincible", ButtonStyle.Watch, () => countInvincible, 120, 120)
        {
            Click = BT_Invincible, CountsLeft = true, Anchor = Anchor.BottomRight, Margin = (0, 0, 268, 40),
        };
        return [new SpentSocket(_dome, "invincible", () => _atStart.Domes > 0 && countInvincible == 0), _dome];
    }

    /// <summary>The ice is thrown by tapping an enemy; who taps its counter is told so.</summary>
    private void ExplainFreeze()
    {
        // Switched off first, so that a tap while the hint is already open enables it anew instead
        // of changing nothing.
        _freezeText.Active = false;
        _freezeText.Active = true;
        _freezeText.PopIn();
    }

    private void UpdateBoosterIcons()
    {
        // Without _isSetUp a running booster would be lit at once in Show. Held back, the lamp
        // goes from unlit to lit when SetUp calls again, and that change sets off its punch in
        // each battle.
        _damageLamp.Show(isUnlocked: Logic.Iap1 || Logic.FoundBooster_4, isLit: _isSetUp && _doubleDamage);
        _hpLamp.Show(isUnlocked: Logic.Iap2 || Logic.FoundBooster_5, isLit: _isSetUp && _doubleHP);
        _xpLamp.Show(isUnlocked: Logic.IapXp || Logic.FoundBooster_1, isLit: _isSetUp && _xpBoost);
        // Must follow the three Show calls, which decide whether each lamp is active.
        _lamps.Active = _damageLamp.Active || _hpLamp.Active || _xpLamp.Active;
    }

    private void UpdateStats()
    {
        // Attack and shield come from the hero, boosters included. He recomputes them only after a
        // physics step, so OnFrame calls this 0.1 seconds after a booster changes; sooner, the old
        // numbers could be shown.
        var hero = _isSetUp ? _player : null;
        _attack.ShowNumber(hero?.attack ?? 0);
        _shield.ShowNumber(hero?.shield ?? 0);
        _crit.ShowPercent(_isSetUp ? DataManager.CritTotal : 0);
        _regen.ShowPercent(_isSetUp ? DataManager.RegenTotal : 0);
        _leech.ShowPercent(_isSetUp ? DataManager.LeechTotal : 0);
        _burn.ShowPercent(_isSetUp ? DataManager.BurnTotal : 0);
    }
}
