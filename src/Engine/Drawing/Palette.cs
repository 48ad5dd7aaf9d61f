using SkiaSharp;

namespace Engine;

/// <summary>The colour of something to press: its face, and the lip that shows below the face.</summary>
public readonly record struct Swatch(SKColor Face, SKColor Lip);

/// <summary>The colours of an item's card: its frame, and the light window behind the item.</summary>
public readonly record struct CardColours(SKColor Frame, SKColor Window)
{
    /// <summary>The same under coloured light.</summary>
    public CardColours Times(SKColor light) => new(Times(Frame, light), Times(Window, light));

    private static SKColor Times(SKColor a, SKColor b) =>
        new((byte)(a.Red * b.Red / 255), (byte)(a.Green * b.Green / 255), (byte)(a.Blue * b.Blue / 255), a.Alpha);
}

/// <summary>Every colour that the game has a name for. Restyling the game begins here.</summary>
public static class Palette
{
    /// <summary>The colour of every outline: a dark violet, never black.</summary>
    public static readonly SKColor Ink = Hex(0x2B1547);

    public static readonly SKColor Panel = Hex(0x453490);
    public static readonly SKColor Inset = Hex(0x33246F);
    public static readonly SKColor Edge = Hex(0x7B66D2);
    public static readonly SKColor Pill = Hex(0x34246F);
    public static readonly SKColor BarBack = Hex(0x2A1B58);
    public static readonly SKColor Shadow = Hex(0x1B0C3A);

    public static readonly SKColor Cream = Hex(0xFFF4DF);
    public static readonly SKColor Text = SKColors.White;
    public static readonly SKColor TextOnCream = Hex(0x3A2268);
    public static readonly SKColor QuietText = Hex(0xC9BCF5);
    public static readonly SKColor DisabledText = Hex(0xE9E4F6);

    /// <summary>Yellow, for the one button that plays.</summary>
    public static readonly Swatch Go = new(Hex(0xFFB81F), Hex(0xD8701A));
    /// <summary>Green: pay, level up, shoot.</summary>
    public static readonly Swatch Pay = new(Hex(0x4FC437), Hex(0x1F8440));
    /// <summary>Blue: a calm second choice.</summary>
    public static readonly Swatch Calm = new(Hex(0x2E97F2), Hex(0x1A5CC0));
    /// <summary>Violet: watch an advertisement, special power.</summary>
    public static readonly Swatch Watch = new(Hex(0x9657EE), Hex(0x5B2CB8));
    /// <summary>Red: quit, danger, badges.</summary>
    public static readonly Swatch Danger = new(Hex(0xF0475C), Hex(0xA81F4C));
    public static readonly Swatch Disabled = new(Hex(0xA79FC6), Hex(0x6E6594));
    public static readonly Swatch Frost = new(Hex(0x35B6F5), Hex(0x1B6FC8));
    public static readonly Swatch Fire = new(Hex(0xFF8A2B), Hex(0xB34A20));

    public static readonly CardColours Common = new(Hex(0x9AA7C7), Hex(0xD5DEF0));
    public static readonly CardColours Uncommon = new(Hex(0x4DB848), Hex(0xC4F0A8));
    public static readonly CardColours Rare = new(Hex(0x2E97F2), Hex(0xB5E2FF));
    public static readonly CardColours Epic = new(Hex(0xA155EE), Hex(0xE2C8FF));
    public static readonly CardColours Legendary = new(Hex(0xFF9F1C), Hex(0xFFE48A));
    /// <summary>Coins, chests and potions are not gear: neutral colours keep a board calm.</summary>
    public static readonly CardColours Plain = new(Hex(0x8E80CC), Hex(0xDDD6F7));

    /// <summary>The cards of gear, from common to legendary.</summary>
    public static readonly IReadOnlyList<CardColours> Rarities = [Common, Uncommon, Rare, Epic, Legendary];

    public static readonly SKColor HeroHealth = Hex(0x5CD13B);
    public static readonly SKColor EnemyHealth = Hex(0xF2415A);
    public static readonly SKColor Shield = Hex(0x39B8FF);
    public static readonly SKColor Experience = Hex(0xA66BFF);
    public static readonly SKColor Progress = Hex(0xFFC21F);

    public static readonly SKColor Cloth = Hex(0x2F86F0);
    public static readonly SKColor Cape = Hex(0xEC3B5A);
    public static readonly SKColor Steel = Hex(0xC6D2F5);
    public static readonly SKColor Gold = Hex(0xFFC233);
    public static readonly SKColor Leather = Hex(0xA65A36);
    public static readonly SKColor Wood = Hex(0xB4743C);
    public static readonly SKColor Bone = Hex(0xFFF0CF);
    public static readonly SKColor Lava = Hex(0xFF7A1E);

    public static readonly SKColor DamageDealt = SKColors.White;
    public static readonly SKColor DamageTaken = Hex(0xFF7B7B);
    public static readonly SKColor Healed = Hex(0x9BF06A);
    public static readonly SKColor ShieldHit = Hex(0x8FDCFF);

    /// <summary>A full colour from its six digits, 0xRRGGBB.</summary>
    public static SKColor Hex(uint rgb) => new(rgb | 0xFF000000);
}
