/*
 * The constructor lays out the whole column once, and ShowCharge then brings it up to date: text
 * and fill of the bar, strong button, height of the pot and charge of the slots. The hints and the
 * panel itself depend on conditions handed over as delegates, which read the state of Logic, Slots
 * and Brew, so no method here switches them. Brew starts inactive, and nothing in this class
 * activates it.
 */
namespace Dunmere;

/// <summary>The cauldron beside the loot board: the pot, its charge, the potions, and the button or what to do until it comes.</summary>
public sealed class CauldronPanel : Panel
{
    /// <summary>The name of the pot, for what is thrown into it.</summary>
    public const string PotName = "CauldronPot";

    private const int CauldronLesson = 1;
    private const float InnerWidth = 264, FootHeight = 84;

    private readonly Label _charge = new() { Size = new TextSize(28, IsOutlined: true), Icons = Icons.Main };
    private readonly Button _strong = new()
    {
        Name = "StrongBrew", Style = ButtonStyle.Watch, Width = InnerWidth, Height = 64, Padding = (12, 4),
        Size = new TextSize(28, IsOutlined: true),
    };

    /// <summary>
    /// Share of the bar that is full. The bar reads it through a delegate, so ShowCharge only has
    /// to store it.
    /// </summary>
    private float _fill;

    public CauldronPanel() : base("hub_cauldron")
    {
        (Name, Width, TitleAlign, Padding) = ("Cauldron", 324, Align.Center, (20, 64, 20, 28));
        ShowWhen = static () => Logic.GetTutorial(CauldronLesson) == 1;
        _strong.Children.Add(new NoteDot { ShowWhen = () => _strong.Interactable });
        _strong.Components.Add(new GenerateMagicButton(_strong));
        Children.Add(new Column
        {
            Gap = 8,
            Children =
            {
                new Spacer(),
                Pot,
                new Bar
                {
                    Name = "MagicBar", Width = InnerWidth, Height = 42, Colour = Palette.HeroHealth, Fill = () => _fill,
                    Children = { _charge },
                },
                new Spacer(),
                new Widget { Width = InnerWidth, Height = InnerWidth, Components = { Slots } },
                new Spacer(),
                new Widget
                {
                    Width = InnerWidth + 20, Height = FootHeight,
                    Children =
                    {
                        Hint("cauldron_hint_melt", () => !Slots.HasPotions && !Brew.Active),
                        Hint("cauldron_hint_drink", () => Slots.HasPotions && !Brew.Active),
                        Brew,
                    },
                },
                _strong,
            },
        });
    }

    public Image Pot { get; } = new(Icons.Get("cauldron")) { Name = PotName, Height = 224 };
    public MagicSlots Slots { get; } = new();
    /// <summary>
    /// Shares the foot of the panel with the two hints. Both hints require it to be inactive, and
    /// they differ in Slots.HasPotions, so at most one of the three is meant to show.
    /// </summary>
    public Button Brew { get; } = new() { Name = "Brew", Width = InnerWidth, Height = FootHeight, Active = false };

    public void ShowCharge(int magic, int requirement)
    {
        _charge.Text = $"<sprite=11> {DunmereTextFormat.FormatShare(magic, requirement)}";
        // The cast comes before the division, which would otherwise drop the fraction: 3 of 12
        // gives 0.25, not 0.
        _fill = (float)magic / requirement;
        // Without remote tuning the limit is 0, so any step from 1 on brings the button.
        _strong.Active = Logic.Step > (DunmereRemoteTuning.instance?.magic_firstLevel ?? 0);
        // The pot gives up 48 of its height while the strong button needs room below.
        Pot.Height = _strong.Active ? 176 : 224;
        // MagicPot works as a count: at 2, the slot with id 1 is charged and the one with id 2 is
        // not.
        foreach (var slot in Slots.magic) slot.IsCharged = slot.id < Logic.MagicPot;
    }

    private static Label Hint(string key, Func<bool> showWhen) => new(key)
    {
        Size = 26, Colour = Palette.QuietText, Align = Align.Center, Wraps = true, Anchor = Anchor.Stretch, ShowWhen = showWhen,
    };
}
