using SkiaSharp;
using vendrel.localization;

namespace Dunmere;

/// <summary>A pack of a currency, or with the id 0 a little of it for an ad.</summary>
public abstract class CurrencyCard(int id) : StoreCard
{
    private static readonly TextSize Amount = new(40, IsOutlined: true);

    private readonly Struck _count = new() { Size = 28, Colour = Palette.TextOnCream, Anchor = Anchor.Center };
    private readonly Label _total = new() { Size = Amount, Align = Align.Center, Icons = Icons.Main };
    private readonly Ribbon _plate = new() { Label = { Icons = Icons.Main } };

    public int id { get; } = id;

    /// <summary>The game's name for the pack in the store.</summary>
    public string Key => Currency + id;

    protected abstract string Currency { get; }
    protected abstract string SpriteTag { get; }
    protected abstract FreeClaims Claims { get; }
    protected abstract int[]? Amounts { get; }
    protected abstract int[]? Extras { get; }

    /// <summary>The plate tells the extra as a share of the rest, and not as an amount.</summary>
    protected abstract bool ShowsProfitPercent { get; }

    /// <summary>No build of the game keeps its packs for money out of sight.</summary>
    public static bool IsMoneyPurchaseHidden() => false;

    public override void ManualUpdate()
    {
        if (id == 0)
        {
            ShowFreeClaim();
            return;
        }
        Card.ApplyVisibility(!IsMoneyPurchaseHidden());
        ShowPrice();
        SetCountWithExtra();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Card.Title.Key = $"shop_pack_{id}";
        Card.Picture = Products.Picture(Key);
        Card.Colours = id == 0 ? Palette.Plain : Palette.Rarities[Math.Min(id, Palette.Rarities.Count) - 1];
        Card.Body.Height = 80;
        Card.Body.Gap = -6;
        Card.Body.Children.Add([_count, _total]);
        Card.Pin(_plate);
        if (id == 0) (Card.Button.Style, _plate.Colours, _count.Active) = (ButtonStyle.Watch, Palette.Watch, false);
    }

    protected override void Buy()
    {
        if (id > 0) BuyPack();
        else if (CanWatch) DunmereAdActions.Instance.Alive()?.RequestReward(Claims.Reward, "shopMenu");
    }

    protected virtual void BuyPack() => RequestPurchase(Key);

    protected virtual void ShowPrice() => ShowStorePrice(Key);

    /// <summary>The entry of this pack; 0 where a list has none.</summary>
    protected int Of(int[]? list) => list?.ElementAtOrDefault(id) ?? 0;

    /// <summary>Without the shop's amounts, an ad would be watched for nothing.</summary>
    private bool CanWatch => Claims.IsAvailable() && Amounts is not [];

    private void ShowFreeClaim()
    {
        var (left, limit) = (Claims.GetClaimsRemaining(), Claims.GetClaimLimit());
        var isWaiting = Claims.Cooldown > TimeSpan.Zero;
        Card.Button.Interactable = CanWatch;
        Card.Button.Text = isWaiting ? DunmereTextFormat.FormatDuration(Claims.Cooldown) : $"<sprite=0> {Localization.Get("unlockAds1")}";
        var total = isWaiting ? Localization.Get("ready_in") : Write(Claims.GetCurrentRewardAmount());
        if (_total.Text != total) Card.Button.Renew();
        _total.Text = total;
        _total.Size = isWaiting ? Amount with { Pixels = 30 } : Amount;
        (_plate.Active, _plate.Text) = (!isWaiting && limit > 1, DunmereTextFormat.FormatShare(left, limit));
    }

    private void SetCountWithExtra()
    {
        var (total, extra) = (Of(Amounts), Of(Extras));
        var rest = Math.Max(total - extra, 0);
        _count.Active = _plate.Active = extra > 0;
        (_count.Text, _total.Text) = (DunmereTextFormat.FormatWholeNumber(rest), Write(total));
        _plate.Text = "+" + (ShowsProfitPercent
            ? DunmereTextFormat.FormatPercent(rest < 1 ? 0 : (float)extra / rest * 100, "0")
            : Write(extra));
    }

    private string Write(int amount) => SpriteTag + DunmereTextFormat.FormatWholeNumber(amount);

    /// <summary>What the pack would hold without its extra.</summary>
    private sealed class Struck : Label
    {
        private static readonly SKPaint Pen = new()
        {
            Color = Palette.Danger.Face, StrokeWidth = 2.5f, StrokeCap = SKStrokeCap.Round, IsAntialias = true,
        };

        protected override void OnDrawOver(SKCanvas canvas) =>
            canvas.DrawLine(-5, RectSize.Height * 0.7f, RectSize.Width + 5, RectSize.Height * 0.3f, Pen);
    }
}
