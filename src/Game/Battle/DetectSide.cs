using System.Numerics;

namespace Dunmere;

/// <summary>Turns an arrow the way it flies, and gives the hero's arrows the power of his bow.</summary>
public sealed class DetectSide : Component
{
    private int _steps;
    private float _startX;

    /// <summary>An arrow of the hero.</summary>
    public bool isPlayer;

    protected override void OnEnabled()
    {
        _steps = 5;
        _startX = 0;
        if (isPlayer && Get<DamageOnTouch>() is { } area) area.Damage = DataManager.GetBowPower(Logic.Bow).Power;
    }

    protected override void OnPhysicsStep()
    {
        if (_steps == 0) return;
        if (_steps == 5) _startX = Object.WorldPosition.X;
        Object.Scale = new Vector2(_startX > Object.WorldPosition.X ? -1 : 1, 1);
        _steps--;
    }
}
