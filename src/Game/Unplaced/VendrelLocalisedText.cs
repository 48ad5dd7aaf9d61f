namespace Dunmere;

/// <summary>As its base, but while the coins mode runs the sign for an advertisement is there in any case.</summary>
public sealed class VendrelLocalisedText : VendrelLocalisedMagicText
{
    protected override bool ShowsAdIcon => base.ShowsAdIcon || Logic.CoinsActive > 0;
}
