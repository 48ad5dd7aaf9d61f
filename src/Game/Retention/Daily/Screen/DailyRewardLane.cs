/*
 * Shows one reward lane of a day as a card, a status word and a mark. The owner sets IsPrize, then
 * calls Show, which derives colours, input, mark and word from the LaneState. Show also keeps the
 * whole reward list, from which Celebrate later starts its flight, so Celebrate belongs after it.
 * The lock is left to the owner, as Show does not touch it.
 */
namespace Dunmere;

/// <summary>
/// Only Ready lets the card be pressed; Claimed and Missed dim it and put a mark on it.
/// </summary>
internal enum LaneState { Ahead, Ready, Claimed, Missed, ForSale }

/// <summary>The first reward of a lane on a card, which is pressed to collect it, and a word on how it stands.</summary>
internal sealed class DailyRewardLane : Column
{
    private readonly Card _card = new("Reward") { Grow = 1, Height = 100, Width = float.NaN, FootHeight = 56, Label = { Size = 36 } };
    private readonly Label _status = new() { Name = "Status", Size = 24, Height = 36, Align = Align.Center, Wraps = true };
    private readonly Image _mark = new() { Name = "Mark", Height = 96, Anchor = Anchor.Center, InLayout = false, Margin = (0, 0, 0, 76) };
    private readonly Image _lock = new(Icons.Get("lock")) { Height = 48, Anchor = Anchor.TopRight, InLayout = false, Active = false };
    private List<RewardEntry?> _rewards = [];

    public DailyRewardLane(string name) : base(name)
    {
        (Width, Grow, Align, Gap) = (80, 1, Align.Stretch, 4);
        Children.Add([_card, _status, _mark, _lock]);
    }

    public bool HasLock { set => _lock.Active = value; }

    /// <summary>On the last day of the cycle the card is golden long before it is due.</summary>
    public bool IsPrize { get; set; }

    /// <summary>The key of the word below the card. Without one the card takes its room.</summary>
    public string? Status { set => (_status.Key, _status.Active) = (value, value is not null); }

    /// <summary>
    /// Only the first reward is pictured, and an empty list is allowed: without a picture the image
    /// is hidden and the colours are plain.
    /// </summary>
    public void Show(List<RewardEntry?> rewards, RewardIconLibrary? icons, LaneState state, bool isToday, Action collect)
    {
        _rewards = rewards;
        var first = rewards.FirstOrDefault();
        _card.Picture = icons?.GetRewardIcon(first);
        _card.Image.Active = _card.Picture is not null;
        _card.Text = RewardEntry.AmountText(first);
        // Ready or prize cards are golden whatever they hold, so a prize stays golden even when
        // claimed or missed.
        _card.Colours = state == LaneState.Ready || IsPrize ? Palette.Legendary : ColoursOf(first);
        _card.Opacity = state is LaneState.Claimed or LaneState.Missed ? 0.5f : 1;
        // The click action is set in each state, so this is what keeps a card that is not ready
        // from collecting.
        _card.IgnoresInput = state != LaneState.Ready;
        _card.Click = collect;
        _mark.Active = state is LaneState.Claimed or LaneState.Missed;
        _mark.Sprite = Icons.Get(state == LaneState.Claimed ? "check" : "close");
        _status.Colour = isToday ? Palette.Text : Palette.QuietText;
        // Ready falls to null, which hides the label and leaves its room to the card. The other
        // states give a localisation key, not the text itself.
        Status = state switch
        {
            LaneState.Ahead => "daily_locked",
            LaneState.Claimed => "daily_claimed",
            LaneState.Missed => "daily_missed",
            LaneState.ForSale => "daily_buy_premium_to_claim",
            _ => null,
        };
        // A ready card breathes on any day, a prize also while it lies ahead, but not once
        // claimed, missed or for sale.
        if (state == LaneState.Ready || IsPrize && state == LaneState.Ahead) _card.Image.Breathe(1.1f, 1.1f);
    }

    /// <summary>
    /// Sends off the full list from the last Show, not just the reward on the card. The punch is
    /// seen only if the mark is active, so the lane should already be shown as claimed.
    /// </summary>
    public void Celebrate()
    {
        RewardFlight.Start(_rewards, _card);
        _mark.Punch(1.7f, 0.35f);
        SoundManager.Play(Sounds.Reward);
    }

    /// <summary>
    /// A missing reward has no type and ends up plain, like the types not named here.
    /// </summary>
    private static CardColours ColoursOf(RewardEntry? reward) => reward?.rewardType switch
    {
        RewardType.HardCurrency => Palette.Rare,
        RewardType.Exp => Palette.Epic,
        _ => Palette.Plain,
    };
}
