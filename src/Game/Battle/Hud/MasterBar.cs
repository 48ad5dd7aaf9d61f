using System.Numerics;

namespace Dunmere;

/// <summary>The name, the face and the health of the master, between the buttons at the foot of the battle screen.</summary>
public sealed class MasterBar : Widget
{
    /// <summary>What stays free on both sides, for the buttons.</summary>
    private const float Beside = 480;

    private const float Widest = 900;

    private readonly Label _name = new()
    {
        Name = "MasterName", Size = TextSize.Title, MinSize = 24, Height = 50, Anchor = Anchor.TopLeft, Margin = (112, 0, 0, 0),
    };

    private readonly Bar _health = new() { Name = "MasterHealth", Colour = Palette.EnemyHealth, Height = 44, Anchor = Anchor.BottomRight };
    private readonly Image _medal = new() { Height = 140, Anchor = Anchor.LeftCenter, Offset = new Vector2(-34, 12) };
    private readonly Row _gate = new()
    {
        Name = "MasterGate", Gap = 8, Active = false, Anchor = Anchor.BottomCenter, Margin = (60, 0, 0, -18),
    };

    private readonly Label _rebirths = new() { Name = "MasterRebirths", Size = new TextSize(44, IsOutlined: true) };
    private Master? _shown;

    public MasterBar() : base("Master")
    {
        (Height, IgnoresInput) = (100, true);
        ShowWhen = static () => Master.Current is not null;
        _gate.Children.Add(new Image(Icons.Get("lock")) { Height = 64 });
        _gate.Children.Add(new Image(Icons.Get("rebirth")) { Height = 80 });
        _gate.Children.Add(_rebirths);
        Children.Add([_name, _health, _medal, _gate]);
    }

    protected override void OnRefresh()
    {
        if (Master.Current is not { } master) return;
        Width = Math.Min(Widest, Interface.Size.Width - 2 * Beside);
        (_health.Width, _name.Width) = (Width - 60, Width - 112);
        if (_shown == master)
        {
            _health.Value = (float)master.Health.Current / master.Health.Maximum;
            if (!_gate.Active && DataManager.RuntimePrestigeGateHit) TellGate(master.Get<Enemy>()!);
            return;
        }
        // His bar comes up empty and fills while he lands.
        (_shown, _name.Key, _health.Value) = (master, master.Kind.NameKey, 0);
        (_gate.Active, _health.Colour) = (false, Palette.EnemyHealth);
        _medal.Sprite = master.Get<Enemy>()!.bossIconOverride ?? EnemyRankIconLibrary.Instance.bossIcon;
        Offset = new Vector2(0, 200);
        this.MoveTo(Vector2.Zero, 0.35f).With(Ease.Overshoot);
    }

    /// <summary>A blow has met his gate: the bar turns to iron and says how many rebirths would open it.</summary>
    private void TellGate(Enemy enemy)
    {
        if (!enemy.IsPrestigeGateLocked) return;
        _rebirths.Text = EnemyPrestigeGateBadge.Count(Logic.PrestigeLevel, enemy.gate.requiredPrestigeLevel);
        (_gate.Active, _health.Colour) = (true, Palette.Steel);
        _gate.PopIn();
    }
}
