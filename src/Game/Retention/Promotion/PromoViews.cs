/*
 * Builds the widget trees of the two cross promotions, a popup and a small icon, and ties each to
 * the component that drives it. Both methods make the promo first, since the widgets need its
 * click handler, then hand it the finished widget as crossPromo and subscribe to Shown. That
 * widget starts inactive, and the component sits on its parent rather than on the widget itself.
 */
namespace Dunmere;

/// <summary>How the two promotions look.</summary>
public static class PromoViews
{
    /// <summary>Over the screens, and below what tells of rewards and the cover.</summary>
    private const int BootUpOrder = 800;

    public static Canvas BootUp()
    {
        var promo = new CrossPromo_BootUp { game_id = RetentionSettings.Authored().promoGameId };
        promo.icon = new Image { Anchor = Anchor.Stretch };
        // The close action reads promo.crossPromo only when it runs, so it finds the popup
        // although that is assigned further down.
        var popup = new Popup("promo_other_game", () => promo.BT_Close(promo.crossPromo))
        {
            Name = "BootUpPromo",
            Content = new Column
            {
                Gap = 24,
                Children =
                {
                    new Inset { Children = { new Poster(promo.BT_Click) { Width = 1088, Height = 612, Children = { promo.icon } } } },
                    new Button("promo_get_game", promo.BT_Click) { Style = ButtonStyle.Pay, Width = 420 },
                },
            },
        };
        promo.crossPromo = popup;
        promo.Shown += popup.Open;
        popup.Active = false;
        return new Canvas("CrossPromo") { Order = BootUpOrder, Components = { promo }, Children = { popup } };
    }

    /// <summary>For a corner of the screen of a won stage.</summary>
    public static Widget Icon()
    {
        // The margins of the picture take 44 from one side of the 200 by 200 widget and 48 from
        // the other, which leaves 156 by 152 for it.
        var promo = new CrossPromo_Icon
        {
            game_id = RetentionSettings.Authored().promoGameId,
            gameIcon = new Image { Anchor = Anchor.Stretch, Margin = (22, 22, 22, 26) },
            outlineColor = new Image(Icons.Get("promo-frame")) { Anchor = Anchor.Stretch },
            buttonColor = new Image(Icons.Get("promo-play")) { Height = 76, Anchor = Anchor.BottomRight, Margin = (0, 0, -14, -12) },
        };
        promo.crossPromo = new Poster(promo.BT_Click)
        {
            Name = "PromoIcon", Anchor = Anchor.Stretch, Active = false,
            Children = { promo.gameIcon, promo.outlineColor, promo.buttonColor },
        };
        promo.Shown += () => promo.crossPromo.Breathe();
        return new Widget("CrossPromo")
        {
            Anchor = Anchor.BottomRight, Width = 200, Height = 200, Margin = (0, 0, 56, 56),
            Components = { promo },
            Children = { promo.crossPromo },
        };
    }

    /// <summary>A picture to press.</summary>
    private sealed class Poster : Pressable
    {
        public Poster(Action click) : base("Poster") => Click = click;
    }
}
