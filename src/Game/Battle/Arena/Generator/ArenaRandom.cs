using System.Text;

namespace Dunmere;

/// <summary>SplitMix64 and FNV-1a. Nothing of an arena is stored, so a change here would rebuild every player's arenas.</summary>
public struct ArenaRandom(int seed)
{
    private ulong _state = (uint)seed;

    public static int Hash(string key)
    {
        var hash = 2166136261;
        foreach (var part in Encoding.UTF8.GetBytes(key)) hash = (hash ^ part) * 16777619;
        return (int)hash;
    }

    /// <summary>From 0 up to, but without, the count.</summary>
    public int Next(int count)
    {
        var bits = _state += 0x9E3779B97F4A7C15;
        bits = (bits ^ (bits >> 30)) * 0xBF58476D1CE4E5B9;
        bits = (bits ^ (bits >> 27)) * 0x94D049BB133111EB;
        bits ^= bits >> 31;
        return (int)(((bits >> 32) * (ulong)count) >> 32);
    }
}
