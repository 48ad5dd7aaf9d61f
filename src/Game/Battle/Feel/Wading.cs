using System.Numerics;

namespace Dunmere;

/// <summary>Water or lava as it is seen and heard: it splashes when the hero comes in, and with each of his steps.</summary>
/// <param name="depth">From its object up to the surface, in units.</param>
/// <param name="isLava">Spits flames instead of drops, and leaves nobody wet.</param>
public sealed class Wading(float depth, bool isLava) : Component
{
    public void Splash(float x, int drops)
    {
        var at = new Vector2(x, Object.WorldPosition.Y + depth);
        SoundManager.Play(isLava ? Sounds.BurnTick : Sounds.Splash, at: at);
        for (var i = 0; i < drops; i++)
            Flares.Current?.Show(isLava ? FighterArt.Flame : FighterArt.Drop, FlareKind.Splinter, at, isLava ? 0.6f : 1);
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (other.Get<Footsteps>() is not { } feet) return;
        feet.Pool = this;
        Splash(other.Object.WorldPosition.X, drops: 12);
        // He stays slow for the rest of the way, and the drops tell why.
        if (!isLava && other.Object.Find(FighterEffects.DripName) is { } drip) drip.Active = true;
    }

    protected override void OnTriggerExit(Collider other)
    {
        if (other.Get<Footsteps>() is { } feet && feet.Pool == this) feet.Pool = null;
    }
}
