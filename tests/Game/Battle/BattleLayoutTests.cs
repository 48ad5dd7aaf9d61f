/*
 * Plays a battle from start to victory in several widths and languages and measures where the
 * widgets lie. PlaceOf turns a widget into a rectangle, AssertApart compares such rectangles, and
 * TextFit checks the words. The long test goes through the screens in the order of play, and later
 * steps need earlier ones: the master's name is read while he stands there and is used again at
 * the victory.
 */
using SkiaSharp;

namespace Dunmere.Tests.Battle;

/// <summary>The screens of a battle in every shape of window, and with long words.</summary>
public sealed class BattleLayoutTests : RunningBattleTest
{
    private static SKRect PlaceOf(Widget widget) =>
        SKRect.Create(widget.Middle.X - widget.RectSize.Width / 2, widget.Middle.Y - widget.RectSize.Height / 2,
            widget.RectSize.Width, widget.RectSize.Height);

    private static void AssertApart(params IEnumerable<Widget> widgets)
    {
        var all = widgets.ToArray();
        // Comparing with the earlier ones alone covers each pair once.
        for (var i = 0; i < all.Length; i++)
        {
            Assert.True(SKRect.Create(Interface.Size).Contains(PlaceOf(all[i])), $"'{all[i]}' leaves the window.");
            foreach (var other in all[..i])
                Assert.False(PlaceOf(all[i]).IntersectsWith(PlaceOf(other)), $"'{all[i]}' lies over '{other}'.");
        }
    }

    /// <summary>
    /// A name that is not shown is an error of its own rather than a widget left out.
    /// </summary>
    private static void AssertApart(params string[] names) =>
        AssertApart(names.Select(name => Interface.Find(name) ?? throw new InvalidOperationException($"'{name}' is not shown.")));

    /// <summary>The names and titles of all masters, in the places where the screen shows those of one.</summary>
    private static void CheckWithEveryMaster(vendrel.Menu screen, string shown)
    {
        // The part of a key after the shown name is kept, so the same label can be given the
        // matching text of another master.
        var places = ((Widget)screen.Object).AllWidgets<Label>()
            .Where(label => label.Key?.StartsWith(shown, StringComparison.Ordinal) is true)
            .Select(label => (Label: label, Ending: label.Key![shown.Length..])).ToList();
        Assert.NotEmpty(places);
        // The shown name comes last, which puts the screen back as it was.
        foreach (var master in Enumerable.Range(1, StageFiles.Count).Select(stage => StageFiles.MasterOf(stage)!.NameKey).Append(shown))
        {
            foreach (var (label, ending) in places) label.Key = master + ending;
            // A frame of no length lays the new words out while the fight stands still.
            Frames(1, 0);
            TextFit.Check(screen);
        }
    }

    [Theory]
    [InEveryLanguage(1440)]
    [InlineData("EN", 1920)]
    [InlineData("RU", 2400)]
    public void Nothing_lies_over_anything_else_from_the_first_step_to_the_victory(string language, int width)
    {
        (Logic.HP, Logic.ATK, Logic.Level, Logic.Crystals, Logic.LevelItemAvailable) = (9000, 1250, 12, 60, 2);
        (Logic.DEF, Logic.Crit, Logic.Regen, Logic.Leech, Logic.Burn) = (1_033_860, 12, 4, 10, 5);
        Logic.Iap1 = Logic.FoundBooster_5 = Logic.FoundBooster_1 = true;
        CarryBow(arrows: 12);
        Learn(3, IceSpell, GoldenDome);
        var game = Fight(width);
        DunmereLanguagePresentation.Instance!.RequestLanguage(language);
        // The pictures and measures below need the font of the language, not only its words.
        game.Until(() => LocalizationFontRuntime.IsPreparedForLanguage(language));
        game.Until(() => DataManager.RuntimeKilled >= 2).Tap("Freeze").Wait(0.4).Picture($"hud-{language}-{width}");
        AssertApart("Boosters", "Stats", "Progress", "ExitBattle", "ArrowLeft", "Freeze", "FreezeHint", "Invincible", "ArrowRight");
        AssertApart(Interface.Find("Progress")!.AllInChildren<LevelProgressMarkerView>().Select(mark => (Widget)mark.Object));
        Assert.Equal(width == 1440 ? 8 : 7, Camera.Main!.Zoom);
        TextFit.Check(Hud);

        game.Until(() => Master.Current is not null, 90).Wait(1).Picture($"master-{language}-{width}");
        AssertApart("Stats", "Progress", "MasterBanner", "Master", "ArrowLeft", "Freeze", "Invincible", "ArrowRight");
        var master = Master.Current!.Kind.NameKey;
        CheckWithEveryMaster(Hud, master);

        // Set before the blow, so that his fall opens the offer instead of ending the battle.
        Universe.instance!.canResurrect = true;
        // Far above the hero's 9000 health, to get through a defence of 1,033,860 as well.
        Hurt(1_000_000_000);
        game.Wait(1.4).Picture($"defeat-{language}-{width}");
        AssertApart("SecondsLeft", "DefeatText", "ResurrectCoins", "LeaveDefeat", "Crystals", "ExitBattle");
        TextFit.Check(Menus.loseMenu!);

        game.Tap("ResurrectCoins").Wait(1);
        SkipToFinish(steps: 7);
        game.Wait(0.7).Picture($"finish-{language}-{width}").Until(() => Menus.winMenu!.onScene).Wait(1.2)
            .Picture($"victory-{language}-{width}");
        AssertApart("Headline", "StageTitle", "Fighters", "Gains", "WinContinue");
        CheckWithEveryMaster(Menus.winMenu!, master);
    }

    [Fact]
    public void Without_boosters_the_values_stand_in_the_corner()
    {
        Fight().Picture("hud-new");
        Assert.InRange(PlaceOf(Interface.Find("Stats")!).Top, 40, 60);
    }
}
