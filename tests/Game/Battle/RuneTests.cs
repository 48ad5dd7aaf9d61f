/*
 * Checks the runes by what is drawn: first in the running game, in the hub and on the hero, then
 * in small scenes where single pixels are read. Square makes plain shapes of a known size, and
 * Look renders them on black and hands back a bitmap. The pixel tests rely on the camera looking
 * at the middle of the shapes, at 960, 540.
 */
using SkiaSharp;

namespace Dunmere.Tests.Battle;

/// <summary>What a player sees of the runes.</summary>
public sealed class RuneTests : RunningBattleTest
{
    /// <summary>
    /// The same names are searched for under the hub's figure and under the hero in battle, so both
    /// must use them.
    /// </summary>
    private static readonly string[] RuneObjects = ["AttackRune", "HealthRune", "XpRune"];

    [Fact]
    public void The_runes_are_seen_in_the_hub_and_in_battle_and_go_when_their_time_is_up()
    {
        (Logic.HP, Logic.ATK) = (5000, 5);
        var game = StartGameInHub().Until(AbilityConfigService.IsUtilityConfigReady);
        Economy.useTimerDoubleDamage = Economy.useTimerDoubleHP = Economy.useTimerXPBoost = true;
        // The timers get 2, which is over once the clock is moved on by three minutes.
        foreach (var rune in Booster.All.OfType<LastingBooster>()) Logic.SetTimer(rune.ActiveTimer, 2);
        for (var frame = 0; frame < 6; frame++) game.Wait(0.35).Picture($"runes-hub-{frame}");
        Assert.All(RuneObjects, name => Assert.True(Menus.characterUI!.Object.FindDeep(name)!.Active));
        Play(game).Wait(1).Picture("runes-battle").Look().Dispose();
        Assert.All(RuneObjects.Append("Model_Outline"), name => Assert.True(Hero.Object.FindDeep(name)!.Active));

        game.Time.Advance(TimeSpan.FromMinutes(3));
        game.Wait(1.5);
        Assert.All(RuneObjects, name => Assert.False(Hero.Object.FindDeep(name)!.Active));
        // Unlike the runes, the outline is not expected to be inactive: only its renderer must be
        // off.
        Assert.False(Hero.Object.FindDeep("Model_Outline")!.Get<Renderer>()!.Enabled);
        Assert.None(Errors);
    }

    /// <summary>
    /// The mask grows with the group but stays within limits of its own: 512 for ten units and 128
    /// for half a unit.
    /// </summary>
    [Theory]
    [InlineData(10, 512)]
    [InlineData(0.5f, 128)]
    public void The_glow_of_a_group_lies_round_it_and_its_mask_keeps_its_bounds(float units, int side)
    {
        Logic.Iap2 = true;
        var group = new HealthRuneOutlineGroup { sortingOrder = -1, noiseIntensity = 0, showDebugMask = true };
        using var picture = Look(new SceneObject { Components = { Square(SKColors.Red, units), group } });
        Assert.Equal(new SKSizeI(side, side), group.Composite.MaskSize);
        Assert.Equal(SKColors.Red, picture.GetPixel(960, 540));
        // One pixel beyond the square's right edge must be clearly greener than the far
        // background, while the middle stays pure red, so the glow does not cover the shape.
        Assert.True(picture.GetPixel(960 + (int)(units * Sprite.PixelsPerUnit / 2) + 1, 540).Green > picture.GetPixel(1900, 540).Green
            + 40);
    }

    [Fact]
    public void What_tests_a_mask_is_seen_only_on_the_masked_shape()
    {
        var mask = new ParticleSpriteMask();
        var cover = Square(SKColors.Yellow, 8);
        (cover.Order, cover.Material) = (1, mask.CreateParticleMaterial());
        using var picture = Look(new SceneObject { Components = { Square(SKColors.Red, 2), mask } },
            new SceneObject { Components = { cover } });
        Assert.Equal(SKColors.Yellow, picture.GetPixel(960, 540));
        // The cover is four times as wide as the masked square. At 1160 it must leave no trace,
        // because only the square lets it through.
        Assert.Equal(picture.GetPixel(1900, 540), picture.GetPixel(1160, 540));
        mask.RefreshMasks();
        // One more refresh must leave exactly two renderers and not pile up another.
        Assert.Equal(2, mask.Object.AllInChildren<Renderer>().Count());
    }

    /// <summary>
    /// The shape fills its sprite to the edge, so the units give its drawn size exactly.
    /// </summary>
    private static SpriteRenderer Square(SKColor colour, float units)
    {
        var side = units * Sprite.PixelsPerUnit;
        return new SpriteRenderer(new Sprite("square", Art.Draw(side, side, c => c.Fill(Shape.Rectangle(0, 0, side, side), colour))));
    }

    /// <summary>
    /// The pixels are copied into a bitmap because the image and its host are disposed of on
    /// return. The caller owns the bitmap.
    /// </summary>
    private static SKBitmap Look(params SceneObject[] things)
    {
        using var game = new HeadlessHost(1920, 1080);
        Open([new SceneObject { Components = { new Camera { ClearColour = SKColors.Black } } }, .. things]);
        using var image = game.Step(2).Look();
        return SKBitmap.FromImage(image);
    }
}
