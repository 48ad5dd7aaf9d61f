/*
 * Draws a skill's emblem once and keeps it. Of returns the sprite in Known or has Draw make it;
 * Draw collects the kinds of effect that the levels give, takes colour and icons from the table
 * Kinds, and lays up to three icons on a plate shaped by the skill's place.
 */
using SkiaSharp;

namespace Dunmere;

/// <summary>
/// The emblem of a skill. Its colour and its small icons follow from what the skill gives, its shape from the skill's place.
/// </summary>
public static class SkillPictures
{
    /// <summary>
    /// Keyed by the definition object itself, not by its id. A definition changed after its first
    /// drawing keeps the old sprite.
    /// </summary>
    private static readonly Dictionary<SkillDefinitionSO, Sprite> Known = [];

    /// <summary>
    /// The order is a ranking: the first kind that fits gives the colour and the main icon. A skill
    /// with DEF and HP turns out in the colour of HP, whichever its levels name first.
    /// </summary>
    private static readonly (SkillEffectType[] Types, string Icon, SKColor Colour)[] Kinds =
    [
        ([SkillEffectType.HPPercent], "hp", Palette.Hex(0xFF8FA0)), ([SkillEffectType.ATKPercent], "atk", Palette.Hex(0xFFB26B)),
        ([SkillEffectType.DEFPercent], "def", Palette.Hex(0x7DB8FF)), ([SkillEffectType.XPPercent], "xp", Palette.Hex(0xC9A2FF)),
        ([SkillEffectType.CritPercent], "crit", Palette.Hex(0xFFD75A)), ([SkillEffectType.RegenPercent], "regen", Palette.Hex(0x9BE07A)),
        ([SkillEffectType.LeechPercent], "leech", Palette.Hex(0xE58AB8)), ([SkillEffectType.BurnPercent], "burn", Palette.Hex(0xFF9A5A)),
        ([SkillEffectType.ArrowFlat], "arrow", Palette.Hex(0xE0B98A)),
        ([SkillEffectType.FrozenCharges, SkillEffectType.FrozenDurationSeconds], "freeze", Palette.Hex(0x8FE4FF)),
        ([SkillEffectType.InvincibleCharges, SkillEffectType.InvincibleDurationSeconds], "invincible", Palette.Hex(0xFFE99A)),
    ];

    public static Sprite Of(SkillDefinitionSO skill) =>
        Known.TryGetValue(skill, out var known) ? known : Known[skill] = new Sprite(skill.id, Draw(skill));

    private static Art Draw(SkillDefinitionSO skill) => Art.Draw(112, 112, c =>
    {
        // One effect in any level is enough, even in a level the player has not reached. The order
        // of Kinds is kept.
        var given = Array.FindAll(Kinds,
            kind => skill.levels.Exists(level => level.effects.Exists(effect => kind.Types.Contains(effect.type))));
        var colour = given.Length > 0 ? given[0].Colour : Palette.Edge;
        // Whole-number division gives eight places to a shape: 0 to 7 the ellipse, 8 to 15 the
        // rounded square, 32 and above the last star. An index of -1 also divides to 0 and gets
        // the ellipse.
        var plate = (skill.legacyIndex / 8) switch
        {
            0 => Shape.Ellipse(56, 56, 50),
            1 => Shape.Rounded(8, 8, 96, 96, 26),
            2 => Shape.Path("M56 5Q82 18 104 16Q108 78 56 108Q4 78 8 16Q30 18 56 5z"),
            3 => Shape.Star(56, 56, 53, 44, 8, rounding: 10),
            _ => Shape.Star(56, 58, 56, 40, 6, rounding: 14),
        };
        c.Form(plate, colour, new() { Line = 6, Shade = new(5, 6), Rim = 3 });
        // Counts down so that the main icon is drawn last and lies on top. With five kinds only 2,
        // 1 and 0 are drawn; with none the plate stays bare.
        for (var i = Math.Min(given.Length, 3) - 1; i >= 0; i--)
        {
            // Size and centre: a lone icon takes the middle, otherwise the main one moves up and
            // left to make room below. A size of 70 at 56 starts at 21.
            var (size, x, y) = (given.Length, i) switch
            {
                (1, _) => (70f, 56f, 56f),
                (_, 0) => (58f, 46f, 48f),
                (_, 1) => (42f, 80f, 78f),
                _ => (38f, 34f, 86f),
            };
            (i == 0 && skill.icon is { } own
                ? own
                : Icons.Get(given[i].Icon)).Draw(c, SKRect.Create(x - size / 2, y - size / 2, size, size));
        }
    });
}
