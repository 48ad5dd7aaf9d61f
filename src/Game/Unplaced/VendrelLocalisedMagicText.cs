namespace Dunmere;

/// <summary>Puts the sign for an advertisement before its text, unless the player has bought the game free of them.</summary>
public class VendrelLocalisedMagicText : DunmereAdActionLabel
{
    protected virtual bool ShowsAdIcon => !Logic.Ads;

    public override void ManualUpdate()
    {
        prefix = ShowsAdIcon ? "<sprite=0> " : "";
        base.ManualUpdate();
    }
}
