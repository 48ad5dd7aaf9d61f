/*
 * Draws the panel of one booster and switches its parts on and off, without deciding anything
 * about the booster itself. The constructor stacks the name, medal, description and a foot row,
 * which holds the buttons and the strip for a booster in force. The caller fills the public labels
 * and then calls Show, which picks the parts that fit the state. Show switches only the use
 * button; the ad, crystal and speed-up buttons are left to the caller. OnDraw takes the ground
 * from what the last Show stored.
 */
using SkiaSharp;
using vendrel.localization;

namespace Dunmere;

/// <summary>A booster on its page: bright with a green button when it is ready, golden while it works, else dark.</summary>
public sealed class BoosterCard : Widget
{
    private const float FootHeight = 72, TextHeight = 60;

    private static readonly SKColor ReadyGround = Palette.Hex(0x6650C4), ActiveGround = Palette.Hex(0xFFB02A);

    public readonly Label boosterName = new() { Size = new TextSize(32, IsOutlined: true), Align = Align.Center, Height = 40 };
    public readonly Label about = new()
    {
        Size = new TextSize(25, IsOutlined: true), Wraps = true, Align = Align.Center, Height = TextHeight,
    };
    public readonly Label timer = new() { Size = TextSize.Button, Align = Align.Center };
    public readonly Button button = Foot(ButtonStyle.Pay), buttonAds = Foot(ButtonStyle.Watch), buttonCoins = Foot(ButtonStyle.Pay);
    public readonly Button buttonSpeedup = Foot(ButtonStyle.Calm);

    /// <summary>
    /// It has the height of the description, whose place it takes during a cooldown, so the rows
    /// below don't move when the two swap.
    /// </summary>
    private readonly Label _wait = new() { Size = new TextSize(38, IsOutlined: true), Align = Align.Center, Height = TextHeight };
    private readonly Label _uses = new() { Size = new TextSize(30, IsOutlined: true), Icons = Icons.Main, Colour = Palette.Gold };
    private readonly Image _mark = new(Icons.Get("star")) { Height = 44 };
    private readonly Inset _working = new() { Height = FootHeight, Width = 100, Grow = 1, Padding = (12, 0) };
    private BoosterState? _state;

    public BoosterCard(string name) : base(name)
    {
        Padding = (16, 12, 16, 22);
        (button.Name, buttonAds.Name, buttonCoins.Name) = ($"{name} use", $"{name} ad", $"{name} crystals");
        (buttonSpeedup.Name, buttonSpeedup.Key, buttonSpeedup.Icon) = ($"{name} hurry", "booster_hurry", Icons.Get("boost"));
        _wait.Name = $"{name} wait";
        buttonAds.Size = buttonCoins.Size = buttonSpeedup.Size = new TextSize(32, IsOutlined: true);
        _working.Children.Add(new Row { Gap = 12, Pack = Align.Center, Children = { _mark, timer, _uses } });
        Children.Add(new Column
        {
            Align = Align.Stretch,
            Children =
            {
                boosterName,
                Medal,
                about,
                _wait,
                new Row
                {
                    Gap = 12, Height = FootHeight, Margin = (0, 4, 0, 0),
                    Children = { button, buttonAds, buttonCoins, buttonSpeedup, _working },
                },
            },
        });
    }

    public BoosterMedal Medal { get; } = new() { Height = 110, Grow = 1 };

    /// <param name="rested">How much of the cooldown is over.</param>
    /// <param name="uses">The battles that are left, where they are counted.</param>
    public void Show(BoosterState state, float rested, int uses)
    {
        // The first Show finds no earlier state, so a card that has just been built doesn't jump;
        // later only a change of state does.
        if (_state is not null && _state != state) Medal.Punch(1.2f, 0.3f);
        _state = state;
        (Medal.State, Medal.Rested) = (state, rested);
        // The text is copied here, so timer.Text must be set before Show is called, or the button
        // and the wait show the previous value.
        button.Text = _wait.Text = timer.Text;
        button.Active = state == BoosterState.Ready;
        _wait.Active = state == BoosterState.Cooling;
        about.Active = !_wait.Active;
        _working.Active = state is BoosterState.Running or BoosterState.Held;
        (_uses.Active, _mark.Active) = (uses > 0, uses == 0);
        // With 3 battles left the strip shows the count and hides the star; with 0 the star stands
        // in its place and this text is hidden.
        _uses.Text = $"<sprite=2>{DunmereTextFormat.FormatWholeNumber(uses)}";
    }

    /// <summary>The button for the ad says so when this speed-up needs none.</summary>
    public void ShowAdAsGift(bool isGift) => buttonAds.Text = isGift ? Localization.Get("unlockAds1") : "<sprite=0>";

    protected override void OnDraw(SKCanvas canvas)
    {
        var box = SKRect.Create(RectSize);
        if (_state is BoosterState.Cooling or BoosterState.Useless) Kit.Inset(canvas, box, 24);
        else Kit.Panel(canvas, box, 24, _working.Active ? ActiveGround : ReadyGround);
    }

    /// <summary>
    /// Foot buttons start inactive, so none is seen until the state is known. Equal Width and Grow
    /// let those that are active share the row evenly.
    /// </summary>
    private static Button Foot(ButtonStyle style) =>
        new()
        {
            Style = style, Width = 100, Grow = 1, Height = FootHeight, Padding = (10, 6), Active = false,
            Label = { Icons = Icons.Main },
        };
}
