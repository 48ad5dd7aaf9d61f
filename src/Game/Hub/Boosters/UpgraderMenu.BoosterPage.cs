namespace Dunmere;

public sealed partial class UpgraderMenu
{
    private static Panel BoosterPage() => new("hub_boosters")
    {
        Name = "BoosterPage", Anchor = Anchor.Stretch, Padding = (28, 64, 28, 28),
        Children =
        {
            new Column
            {
                Gap = Gap, Align = Align.Stretch, Children =
                {
                    PlacesInRow(new("booster-xp-boost", "magicalRune_XP", "promo_xp"),
                        new("booster-double-damage", "magicalRune_ATK", "promo_atk"),
                        new("booster-double-hp", "magicalRune_HP", "promo_hp")),
                    PlacesInRow(new("booster-level-up", "hub_level_up", "booster_1"), new("booster-get-skill", "rewarded_1_4", "booster_2"),
                        new("booster-get-chest", "tutorial_busters3_title", "booster_3")),
                },
            },
        },
    };

    private static Row PlacesInRow(params LockedPlace[] places)
    {
        foreach (var place in places) (place.Width, place.Grow) = (280, 1);
        return new Row { Gap = Gap, Grow = 1, Height = 300, Align = Align.Stretch, Children = { places } };
    }
}
