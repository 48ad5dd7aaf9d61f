/*
 * Builds one card of the forge, with picture, roll button and hurry button on the left and the
 * chances on the right. The card holds no rules of its own: GamblerMenu attaches the clicks to
 * Roll and Hurry and pushes texts and states through Show when it refreshes. ShowWait then only
 * swaps which of the left-hand widgets are visible.
 */
namespace Dunmere;

/// <summary>One kind of roll: its picture, its price on the button, and the chances of the rarities.</summary>
public sealed class ForgeOffer : Panel
{
    private readonly Label _chances = new() { Size = 27, Anchor = Anchor.Center, Align = Align.Center };
    private readonly Label _wait = new() { Size = new TextSize(32, IsOutlined: true), Align = Align.Center, Height = 96, Active = false };
    private readonly Image _picture;
    private readonly NoteDot _note = new();

    public ForgeOffer(string name, string titleKey, string icon, ButtonStyle style) : base(titleKey)
    {
        (Height, Padding) = (292, (24, 64, 24, 28));
        Roll = new Button
        {
            Name = name, Style = style, Width = 250, Padding = (12, 6),
            Label = { Icons = Icons.Main },
            Children = { _note },
        };
        // Starts hidden and appears only through ShowWait, so an offer for which that is not
        // called does not show it.
        Hurry = new Button("booster_hurry")
        {
            Name = $"{name}Hurry", Style = ButtonStyle.Watch, Icon = Icons.Get("ad"), Width = 250, Padding = (12, 6), Active = false,
            Children = { new NoteDot { ShowWhen = static () => PriceText.HasNotes } },
        };
        _picture = new Image(Icons.Get(icon)) { Height = 104 };
        Children.Add(new Row
        {
            Gap = 20, Align = Align.Stretch,
            Children =
            {
                new Column { Width = 250, Gap = 8, Pack = Align.Center, Children = { _picture, _wait, Roll, Hurry } },
                new Inset { Width = 200, Grow = 1, Padding = (10, 4), Children = { _chances } },
            },
        });
    }

    public Button Roll { get; }
    public Button Hurry { get; }

    /// <summary>
    /// The price goes to the waiting label as well as to the button, since for the free rolls the
    /// same text carries the countdown that ShowWait brings to the front.
    /// </summary>
    public void Show(string price, string chances, bool canRoll, bool isNoted) =>
        (Roll.Text, _wait.Text, _chances.Text, Roll.Interactable, _note.Active) = (price, price, chances, canRoll, isNoted);

    /// <summary>While the rolls rest, the time takes the place of picture and button.</summary>
    public void ShowWait(bool waits, bool canHurry) =>
        (_wait.Active, _picture.Active, Roll.Active, Hurry.Active) = (waits, !waits, !waits, canHurry);
}
