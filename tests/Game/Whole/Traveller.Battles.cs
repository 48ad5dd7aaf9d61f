/*
 * Drives him through the battles, from the skipped story to the rebirth. Live fights the newest
 * stage through Play, calls ComeHome after each battle and tries the dungeon on the way, until the
 * game is over, the gate has been tried or he has lost too often. BeReborn then leads to the board
 * of powers, confirms the new life and spends its feathers on perks. Both go through Fight, which
 * waits out one battle and leaves its result screen. It starts and ends at the hub, so ComeHome
 * has to clear the way before the next door is tapped.
 */
namespace Dunmere.Tests;

/// <summary>His way: story, stages, the dungeon, and a new life whenever he gets no further.</summary>
internal sealed partial class Traveller
{
    /// <summary>After so many defeats in a row he seeks his luck in a rebirth.</summary>
    private const int MostDefeats = 8;

    private const double LongestBattle = 600;

    /// <summary>
    /// Counts only defeats behind Play, since a lost dungeon leaves it alone. Shop reads it too:
    /// above 0, he looks for gear to buy.
    /// </summary>
    private int _defeats;

    public void ReadStory()
    {
        Await(() => Reachable("BT_Skip") is not null, "The end of the story");
        game.Wait(2);
        Look("story");
        Tap("BT_Skip");
        ComeHome();
    }

    /// <summary>Stage after stage, until the last is won or something stops him.</summary>
    public void Live()
    {
        // The count at entry is the measure, so a gate tried in an earlier life doesn't end this
        // one.
        var gateAttempts = Logic.PrestigeGateAttempts;
        _defeats = 0;
        while (!Logic.GameOver && Logic.PrestigeGateAttempts <= gateAttempts && _defeats < MostDefeats)
        {
            var stage = Logic.LevelItemAvailable + 1;
            Require(Logic.LevelItemActive + 1 == stage, "Play doesn't lead to the newest stage.");
            _defeats = Fight("Play", $"stage {stage}") ? 0 : _defeats + 1;
            ComeHome();
            // Fight notes "dungeon victory" in Seen, so the dungeon is tried after each won stage
            // until it is won once.
            if (!Logic.FoundDungeon || Seen.Contains("dungeon victory") || _defeats > 0) continue;
            Fight("PlayArena", "dungeon");
            ComeHome();
        }
    }

    public void BeReborn()
    {
        var lives = Logic.PrestigeLevel;
        if (Shows("Rebirth"))
        {
            Require(lives > 0 || Seen.Contains("tutorial_prestige"), "The button Rebirth comes without its lesson.");
            Tap("Rebirth");
        }
        else
        {
            // The lesson that brings the button may have given way to others. A defeat at the gate leads to the board as well.
            Fight("Play", "the gate");
            Await(() => !IsCovered && IsInHub, "The hub");
            Settle();
            Await(() => Menus.prestigeMenu!.onScene, "The board of powers");
        }
        Look("perks");
        Tap("PerkAction");
        Look(nameof(PrestigeConfirmMenu));
        Tap("RebirthConfirm", thenWait: 1.8);
        Look("rebirth");
        // First the cover must come, then go. Without this wait the next one could be content with
        // the old life's board.
        Await(() => !MenuManager.IsFirstInteractiveReady, "The rebirth");
        Await(() => !IsCovered && Menus.prestigeMenu!.onScene, "The board of the new life");
        Require(Logic.PrestigeLevel == lives + 1 && Logic.LevelItemAvailable == 0, "This is no new life.");
        game.Wait(1);
        Settle();
        // Each round must cost feathers, or the Require below stops him, so the loop can't go
        // round forever on a perk that isn't sold.
        while (PrestigeManager.Instance!.buttons.Find(IsMarked) is { } perk)
        {
            var feathers = Logic.PrestigeCurrency;
            Tap(perk.perkData!.ID, thenWait: 0.1);
            for (var level = 0; IsMarked(perk) && level < perk.perkData.MaxLevel; level++) Tap("PerkAction", thenWait: 0.1);
            Require(Logic.PrestigeCurrency < feathers, $"The perk {perk.perkData.ID} is offered and not sold.");
        }
        // One rebirth makes the second life: with lives at 0 before, this is "perks of life 2".
        Look($"perks of life {lives + 2}");
        Tap("PerksClose");
        ComeHome();
        StayAway(TimeSpan.FromDays(1));
        ComeHome();
    }

    private static bool IsMarked(PrestigePerkButton perk) => perk.AllWidgets<AttentionMark>(includeInactive: false).Any();

    /// <summary>
    /// True only if a win menu is up at the end. A battle that ends straight in the hub without one
    /// counts as lost, and there is no result screen to leave.
    /// </summary>
    private bool Fight(string door, string place)
    {
        Tap(door);
        Await(() => Menus.gameMenu.onScene && !IsCovered, $"The battle of {place}");
        var start = Clock.RealTime;
        while (!Hub.onScene && !Menus.winMenu!.onScene && !Menus.arenaWinMenu!.onScene && !Menus.loseMenu.onScene)
        {
            Require(Clock.RealTime < start + LongestBattle, $"The battle of {place} never ends.");
            Settle();
            if (Clock.RealTime > start + 3) Look(place);
            if (Master.Current is { Phase: MasterPhase.Fights }) UseWeapons();
            game.Wait(0.5);
        }
        // Read before the result is tapped away, as the menus no longer tell it afterwards.
        var hasWon = Menus.winMenu!.onScene || Menus.arenaWinMenu!.onScene;
        if (!Hub.onScene)
        {
            if (Reunion.IsPlaying) WatchEnding();
            game.Wait(1.5);
            Look(Logic.GameOver ? "last victory" : !hasWon ? "defeat" : door == "Play" ? "victory" : "dungeon victory");
            Settle();
            Tap(!hasWon ? "LeaveDefeat" : door == "Play" ? "WinContinue" : "ArenaCollect");
        }
        return hasWon;
    }

    private void WatchEnding()
    {
        game.Wait(6);
        Look("ending");
        Await(() => !Reunion.IsPlaying, "The last victory");
    }

    private void UseWeapons()
    {
        // No wait after the tap, because the loop in Fight waits half a second anyway.
        if (Hud.countArrow > 0) TapIfThere("ArrowRight", thenWait: 0);
        if (Hud.countInvincible > 0 && Hero.Get<Distress>()!.IsLow && !HeroHealth.IsInvulnerable) TapIfThere("Invincible", thenWait: 0);
    }
}
