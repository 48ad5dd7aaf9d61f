using System.Diagnostics;

namespace Dunmere.Benchmarks;

/// <summary>Saves to begin with, and a player's ways between hub and battle. A frame is run by whichever host there is.</summary>
internal static class Journey
{
    public const int Stages = 18;

    /// <summary>He has seen the story and nothing else.</summary>
    public static void Newcomer()
    {
        MenuManager.GiveFirstValues();
        Logic.FirstTime = true;
    }

    /// <summary>He has met every feature, owns every look and wears all three runes.</summary>
    public static void Veteran()
    {
        Newcomer();
        (Logic.Step, Logic.LevelItemAvailable, Logic.PrestigeLevel, Logic.HP) = (100, Stages - 1, 4, Crowd.Strength);
        Logic.Iap1 = Logic.Iap2 = Logic.IapXp = Logic.Rated = true;
        Logic.FoundBooster_1 = Logic.FoundBooster_2 = Logic.FoundBooster_3 = Logic.FoundBooster_4 = Logic.FoundBooster_5 = true;
        Logic.FoundComode = Logic.FoundDungeon = Logic.FoundQuests = true;
        for (var lesson = 0; lesson < 30; lesson++) Logic.SetTutorial(lesson, 1);
        Logic.SaveGlamourData(new()
        {
            items = GlamourCatalog.Read()!.items.ConvertAll(item => new GlamourItemState { id = item.id, level = 2 }),
        });
    }

    /// <param name="stage">From 0; none is the arena.</param>
    public static void IntoBattle(Action frame, int? stage)
    {
        var hub = UpgraderMenu.instance!;
        if (stage is { } index)
        {
            Logic.LevelItemActive = index;
            hub.BT_Play();
        }
        else
        {
            hub.BT_PlayArena();
        }
        Until(DeclineOffer, () => MenuManager.instance is { gameMenu.onScene: true } menus && !menus.shutter.Object.Active);

        // A return to the hub brings one, and a player couldn't tap through it. Left open, it would lie over the battle.
        void DeclineOffer()
        {
            if (MenuManager.instance!.promoMenu is { onScene: true } offer) offer.Hide();
            frame();
        }
    }

    public static void BackToHub(Action frame)
    {
        GameMenu.Current!.BT_ExitBattle();
        UntilHome(frame);
    }

    public static void UntilHome(Action frame) =>
        Until(frame, () => Universe.instance is null
            && MenuManager.instance is { upgradeMenu.onScene: true } menus && !menus.shutter.Object.Active);

    public static void Until(Action frame, Func<bool> holds)
    {
        var since = Stopwatch.GetTimestamp();
        while (!holds())
        {
            if (Stopwatch.GetElapsedTime(since).TotalMinutes > 2) throw new TimeoutException("The game doesn't get there.");
            frame();
        }
    }
}
