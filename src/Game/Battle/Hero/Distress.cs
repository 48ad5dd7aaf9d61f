namespace Dunmere;

/// <summary>Shows how it stands with the hero: fierce in a fight, and near his end he looks worried and his heart is heard.</summary>
public sealed class Distress : Component
{
    /// <summary>Seconds from one heartbeat to the next.</summary>
    public const float Beat = 0.7f;

    /// <summary>The share of health and shield together below which it begins.</summary>
    private const float Low = 0.3f;

    private FighterHealth _health = null!;
    private CharacterRig _rig = null!;
    private Brain _brain = null!;
    private double _nextBeat;

    public bool IsLow =>
        _health is { Current: > 0, IsImmune: false } life && life.Current + life.CurrentShield < Low * (life.Maximum + life.MaximumShield);

    /// <summary>1 at a heartbeat, and down to 0 at the next.</summary>
    public float Pulse => (float)Math.Clamp((_nextBeat - Clock.Time) / Beat, 0, 1);

    protected override void OnCreated() =>
        (_health, _brain, _rig) = (Get<FighterHealth>()!, Get<Brain>()!, Object.GetInChildren<CharacterRig>()!);

    protected override void OnFrame()
    {
        _rig.Mood = IsLow ? "face-worried" : _brain.State?.Name == HeroObject.Fighting ? "face-fierce" : null;
        if (!IsLow || Clock.Time < _nextBeat) return;
        _nextBeat = Clock.Time + Beat;
        SoundManager.Play(Sounds.Heartbeat);
    }
}
