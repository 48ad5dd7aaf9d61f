/*
 * Builds the widgets of the anvil stage. Create makes the smithy with its hammer animator and
 * gives that animator to the presenter, then lays the result sheet beside it. The presenter does
 * not start by itself, because the stage setup calls its PlaySequence. Result needs the presenter
 * as an argument, since the card asks it whether it is busy.
 */
using Dunmere;
using static AdDirector.AdMenuPieces;

namespace AdDirector;

/// <summary>The anvil stage's board: two blows of the hammer, then the piece on its card between cauldron and hero.</summary>
internal static class AdForgeBoard
{
    public static Widget Create()
    {
        var smithy = new Smithy { Name = "Anvil", Width = 760, Height = 960, Anchor = Anchor.Center };
        // In a motion of 1 second the hammer falls at 0 and 0.45, and the craft sound is called at
        // 0.95. A call finds its operation by name, so the key registered below has to match the
        // one used here.
        var blows = smithy.Add(Animator(new Motion("coins", 1)
        {
            Calls = [(0, nameof(smithy.Strike)), (0.45f, nameof(smithy.Strike)), (0.95f, nameof(AdForgeSounds.PlayCoinsCraftSound))],
        }));
        blows.Operations[nameof(smithy.Strike)] = smithy.Strike;
        smithy.Add(new DunmereAdForgeSoundEventReceiver { coinsCraftSound = Sounds.CraftCoins });
        var anvil = new DunmereAdAnvilPresenter { anvilAnimator = blows, playOnStart = false };
        return new Widget("Smithy")
        {
            Components = { anvil },
            Children =
            {
                // The smithy stays when the forge has closed: the stage is held on it.
                new AdMenuSpot(457, 452, 0.96f).Holding(smithy),
                new Widget("forge") { Children = { Result(anvil) } },
            },
        };
    }

    /// <summary>
    /// The card's tap and its spoil button share one condition, which is evaluated when asked and
    /// not when the sheet is built, so it follows the presenter's busy state.
    /// </summary>
    private static Widget Result(DunmereAdAnvilPresenter anvil)
    {
        var pot = Blinker(0.5f, 0.35f);
        var melt = Choice("BT_Anvil", "MELT", ButtonStyle.Watch, 400).Recorded("anvil.spoil");
        melt.Click += () => SoundManager.Play(Sounds.Spoil);
        return new AdRevealSheet("popupMenu", new Vector2(0.5f, 0.42f))
        {
            Children =
            {
                new AdMenuSpot(480, 345, 1.5f)
                    .Holding(new Widget("slots") { Children = { LootCard("anvil.card", "anvil.card.spoil", () => !anvil.IsBusy) } }),
                new AdMenuSpot(130, 530, 1)
                    .Holding(new Image(Icons.Get("cauldron")) { Name = "potIcon", Height = 200, Components = { pot } }),
                new AdMenuSpot(245, 710, 1).Holding(melt),
                new AdMenuSpot(715, 710, 1).Holding(Choice("BT_Equip", "EQUIP", ButtonStyle.Pay, 400).Recorded("anvil.equip")),
            },
        };
    }
}
