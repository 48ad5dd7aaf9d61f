/*
 * Registers the loot, anvil and glamour stages as scenes. The outer Define lists what sets them
 * apart, and the inner one reads the build and rewards at once but leaves the widgets to the
 * scene's builder. That builder makes the setup and the segment player, takes the format from the
 * player, and has View place room, hero, read-outs and board where AdMenuComposition puts them for
 * that format.
 */
using Dunmere;
using static AdDirector.DunmereAdMenuStageSetup;

namespace AdDirector;

/// <summary>The three shipped menu stages: the hero in one of the game's rooms, beside or above a board.</summary>
public static class AdMenuStages
{
    public const string Loot = "LootStage", Anvil = "AnvilStage", Glamour = "GlamourStage";

    /// <summary>The wardrobe has to be open. The files are read now, so that a mistake is told before anything is shown.</summary>
    public static void Define(DunmereAdCatalog catalog)
    {
        // The number is the height in the room at which its floor begins. In portrait the horizon
        // is 960, so the garden is scaled by 960 / 620, about 1.55; its 1080 units then cover some
        // 1672 of 2560, and the colour fills the remaining 888.
        Define(Loot, MenuSceneType.LootDropEquip, "weak", "loot", LootDeck, at => at.Room(Garden(), 620, Palette.Hex(0x4FA844)));
        Define(Anvil, MenuSceneType.Anvil, "looted", "anvil", AdForgeBoard.Create,
            at => at.Room(new SmithyWall(), 810, Palette.Hex(0x3F2B6B)));
        Define(Glamour, MenuSceneType.Glamour, "forged", "glamour", AdGlamourBoard.Create,
            at => at.Room(new DressingRoom(), 520, Palette.Panel));

        // Board and room come as functions, so each build of the scene gets widgets of its own.
        // The input and the rewards are read once and shared by those builds, while the output is
        // new each time.
        void Define(string name, MenuSceneType type, string build, string rewards, Func<Widget> board, Func<AdMenuComposition, Widget> room)
        {
            var (input, sequence) = (AdBuilds.Read(build), AdBuilds.ReadRewards(rewards));
            Scenes.Define(name, scene =>
            {
                var setup = new DunmereAdMenuStageSetup
                {
                    sceneType = type, inputSnapshot = input, outputSnapshot = new(), rewardSequence = sequence,
                };
                // Made before the scene object because its context decides the format of the view.
                // Without a context the stage is portrait, the same fallback that the setup uses
                // when it chooses a view.
                var player = new AdSegmentPlayer { contextUsage = AdContextUsage.Menu };
                var format = player.ActiveContext?.format ?? AdLayoutFormat.Portrait9x16;
                scene.Add(new SceneObject(name)
                {
                    Components =
                    {
                        new Camera(),
                        player,
                        new DunmereAdCombatPresentation(),
                        new DunmereAdAdapter { catalog = catalog },
                        setup,
                    },
                    Children = { View(format, setup, room, board()) },
                });
            });
        }
    }

    private static Canvas View(AdLayoutFormat format, DunmereAdMenuStageSetup setup, Func<AdMenuComposition, Widget> room, Widget board)
    {
        var at = AdMenuComposition.Of(format);
        var layout = new AdMenuLayout
        {
            statFxPrefab = new Template("Gain", () => AdMenuPieces.Words("Gain", 72)),
            statFxOffset = default, statFxMove = new Vector2(0, 300), statFxLifetimeSeconds = 1.8f, statFxDelayStep = 0.45f,
        };
        // The setup looks for a canvas of this name when it binds the top bar. The view carries
        // the format it was composed for, so the setup's search by format finds it.
        return new Canvas("AdMenuCanvas")
        {
            KeepsSafeArea = false, IsOpaque = true, Components = { new DunmereAdMenuFormatView { format = format, layout = layout } },
            Children =
            {
                room(at),
                at.Hero.Holding(new AdHeroStand(setup)),
                at.Purse.Holding(AdMenuPieces.Purse()),
                at.Stats.Holding(AdMenuPieces.Stats()),
                at.Board.Holding(AdMenuPieces.Board(board)),
                at.Gains.Holding(new Widget("FXposition") { Width = 0, Height = 0 }),
            },
        };
    }

    private static Widget Garden()
    {
        var tones = VillageWorld.Tones;
        // The gradient runs only downwards, so a strip 16 wide can be stretched to the full width
        // without showing it. The fill overhangs the strip, which keeps its edges fully covered.
        var sky = Art.Draw(16, 640, c =>
            c.Fill(Shape.Rectangle(-8, -8, 32, 656), Fill.Down((0, tones.SkyTop), (0.6f, tones.SkyMiddle), (1, tones.Haze))));
        return new Widget("Garden")
        {
            Children =
            {
                new Image(new Sprite("Sky", sky))
                {
                    Mode = ImageMode.Stretch, Anchor = Anchor.StretchTop, Height = 640, Margin = (-200, -8),
                },
                new HubGarden(),
            },
        };
    }

    /// <summary>
    /// Six cards in three columns make two rows, with the ids loot.card.0 to loot.card.5 and
    /// matching spoil ids. The deck is made first because the cards' condition asks it whether it
    /// is busy.
    /// </summary>
    private static Widget LootDeck()
    {
        var deck = new DunmereAdLootDeckPresenter();
        return new Grid("desk")
        {
            Columns = 3, Gap = 28, Anchor = Anchor.BottomCenter, Margin = (0, 0, 0, 16), Components = { deck },
            Children = { Enumerable.Range(0, 6).Select(Card) },
        };

        Widget Card(int i) => AdMenuPieces.LootCard($"loot.card.{i}", $"loot.spoil.{i}", () => !deck.IsBusy);
    }
}
