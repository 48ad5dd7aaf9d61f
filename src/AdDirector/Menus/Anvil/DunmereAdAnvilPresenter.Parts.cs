/*
 * Connects the presenter to the widgets of whichever forge layout is on stage. FindParts fills the
 * fields that are still empty, searching from the forge outwards, and EnsureResultSlot provides a
 * plain card where the layout has no loot slot. ShowForge and ShowPopup then switch these parts
 * for the sequence.
 */
using SkiaSharp;

namespace AdDirector;

/// <summary>Finds, shows and hides the parts of the forge.</summary>
public sealed partial class DunmereAdAnvilPresenter
{
    /// <summary>
    /// Stands in when the slots root holds no loot slot view; EnsureResultSlot adds the view to it.
    /// </summary>
    private static Widget PlainCard() => new("AdAnvilResultSlot")
    {
        Width = 220, Height = 270, Anchor = Anchor.Center,
        Children =
        {
            new AdPictureButton("active")
            {
                Anchor = Anchor.Stretch, Image = { Colour = new SKColor(20, 18, 26, 242) },
                Children =
                {
                    new Image { Name = "icon", Width = 140, Height = 140, Anchor = new Anchor(0.5f, 0.45f), Pivot = new Vector2(0.5f) },
                    new Label
                    {
                        Name = "rarity", Size = 24, Align = Align.Center, Height = 36, Anchor = Anchor.StretchTop, Margin = (12, 16),
                    },
                    new Image
                    {
                        Name = "mainStat", Colour = new SKColor(0, 0, 0, 89), Width = 170, Height = 46,
                        Anchor = Anchor.BottomCenter, Margin = (0, 0, 0, 42),
                        Children =
                        {
                            new Label { Name = "text", Size = 28, Align = Align.Center, Anchor = Anchor.Stretch, Margin = (8, 4) },
                        },
                    },
                    new Label
                    {
                        Name = "extratext", Size = 22, Align = Align.Center, Width = 180, Height = 28,
                        Anchor = Anchor.BottomCenter, Margin = (0, 0, 0, 14),
                    },
                    new AdPictureButton("spoilButton")
                    {
                        Width = 44, Height = 44, Anchor = Anchor.TopRight, Margin = 10, Image = { Colour = new SKColor(89, 46, 20, 230) },
                    },
                },
            },
        },
    };

    /// <summary>
    /// Parts that were assigned beforehand are kept. The order matters: the forge root steers the
    /// later searches, and the popup must be known before its slots.
    /// </summary>
    private void FindParts()
    {
        stageSetup ??= Scenes.Find<DunmereAdMenuStageSetup>(includeInactive: true);
        forgeRoot ??= Search("forge");
        anvilAnimator ??= (forgeRoot ?? Object).Named("Anvil")?.Get<Animator>();
        popupRoot ??= Search("popupMenu");
        // A slots root outside the popup is given up for one inside it, because ShowPopup hides
        // only what lies under the popup. Search is the fallback.
        if (slotsRoot is null || (popupRoot is not null && !popupRoot.Tree().Contains(slotsRoot)))
            slotsRoot = popupRoot.Named("slots") as Widget ?? Search("slots");
        equipButton ??= Search("BT_Equip") as Pressable;
        spoilButton ??= Search("BT_Anvil") as Pressable;
        cauldronTarget ??= Search("slotCouldronePos") ?? Search("potIcon");
        cauldronAnimator ??= cauldronTarget?.GetInChildren<Animator>();
        EnsureResultSlot();
        equipButton?.Click += EquipCurrent;
        spoilButton?.Click += SpoilCurrent;
    }

    /// <summary>From near to far, so that of several formats the own one is found.</summary>
    private Widget? Search(string name)
    {
        // False sorts before true, so among the scene's roots the widgets come first.
        SceneObject?[] starts =
        [
            forgeRoot ?? Object, stageSetup?.ActiveFormatRoot, .. Object.Scene!.Roots.OrderBy(root => root is not Widget),
        ];
        // The first hit decides and is cast only afterwards: if it is no Widget the result is
        // null, and farther starts aren't tried.
        return starts.Select(start => start.Named(name)).FirstOrDefault(found => found is not null) as Widget;
    }

    private void EnsureResultSlot()
    {
        // A slot outside the current slots root is dropped and looked for again, so that the card
        // bound later is one the popup really shows.
        if (!slotsRoot.Tree().Contains(resultSlot?.Object)) resultSlot = slotsRoot?.GetInChildren<DunmereAdLootSlotView>();
        if (resultSlot is not null || slotsRoot is null) return;
        var card = PlainCard();
        slotsRoot.Children.Add(card);
        resultSlot = card.Add<DunmereAdLootSlotView>();
    }

    /// <summary>The presenter must not switch itself off.</summary>
    private void ShowForge(bool isShown)
    {
        LogFx($"SetForgeVisible {isShown}");
        // If the presenter sits inside the forge, the root stays on and only those of its children
        // that don't hold the presenter are switched. With forge > panel > presenter, the panel
        // stays as it is and its siblings change.
        if (!forgeRoot.Tree().Contains(Object)) forgeRoot.Show(isShown);
        else foreach (var child in forgeRoot!.Children.Where(child => !child.Tree().Contains(Object))) child.Active = isShown;
    }

    private void ShowPopup(bool isShown)
    {
        if (popupRoot is not null) (popupRoot.Opacity, popupRoot.Interactable, popupRoot.Active) = (isShown ? 1 : 0, isShown, isShown);
    }
}
