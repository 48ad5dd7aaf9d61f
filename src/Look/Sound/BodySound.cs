namespace Dunmere;

/// <summary>What somebody is made of, to the ear: how he sounds when he is struck, and when he falls.</summary>
public sealed record BodySound(SoundClip Hit, SoundClip Fall)
{
    public static readonly BodySound Flesh = new(Sounds.SwordHit, Sounds.EnemyDeathSmall);
    public static readonly BodySound Wood = new(Sounds.HitWood, Sounds.FallWood);
    public static readonly BodySound Metal = new(Sounds.HitMetal, Sounds.FallMetal);
    public static readonly BodySound Hero = new(Sounds.Hurt, Sounds.Thud);
}
