using System.Numerics;

namespace Engine;

/// <summary>One blow on its way through a <see cref="Health"/>.</summary>
public record struct Hit(int Damage, SceneObject? Instigator, float Flicker, float Invulnerability, Vector2 Direction)
{
    /// <summary>Hits harder than usual: the pictures show it.</summary>
    public bool IsStrong;

    /// <summary>Bites again and again, as fire does, and is no blow: it can't be a strong one.</summary>
    public bool IsTick;

    /// <summary>What is played where it lands.</summary>
    public Feedback? Feedback;
}

/// <summary>What everybody may know about a blow that has landed.</summary>
public readonly record struct DamageTaken(Health Victim, Hit Hit);
