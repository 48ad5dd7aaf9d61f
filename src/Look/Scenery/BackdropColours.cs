/*
 * Gathers the tones from which backdrops and popup pictures are painted, and makes the Air that
 * mixes them with Haze. A world has to name the five required colours and may leave the others at
 * their defaults.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The colours of a world. Everything that stands in it takes its tones from here.</summary>
public sealed record BackdropColours
{
    public required SKColor SkyTop { get; init; }
    public required SKColor SkyMiddle { get; init; }

    /// <summary>What far things fade into.</summary>
    public required SKColor Haze { get; init; }

    public required SKColor Ground { get; init; }
    public required SKColor Accent { get; init; }

    public SKColor SkyFoot { get; init; } = Hex(0xFFF3D0);
    public SKColor Sun { get; init; } = Hex(0xFFFCEB);
    public SKColor Cloud { get; init; } = SKColors.White;
    public SKColor Mountain { get; init; } = Hex(0x9FC0EE);
    public SKColor Foliage { get; init; } = Hex(0x58BE4C);
    public SKColor YoungFoliage { get; init; } = Hex(0x79CF46);
    public SKColor Trunk { get; init; } = Hex(0x9A6238);
    public SKColor Path { get; init; } = Hex(0xF8DFA6);
    public SKColor Earth { get; init; } = Hex(0xA8643F);
    public SKColor DeepEarth { get; init; } = Hex(0x3D2450);

    /// <summary>
    /// The amount runs from 0, which leaves a colour as it is, to 1 for nothing but Haze.
    /// </summary>
    public Air Air(float amount) => new(Haze, amount);
}
