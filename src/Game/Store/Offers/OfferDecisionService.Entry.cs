namespace Dunmere;

/// <summary>How the player has come to the hub.</summary>
public enum OfferEntryContext
{
    AppLaunch, AfterBattleExit, AfterWin, AfterDefeat, AfterDefeatAfterAdResurrect, AfterDefeatAfterCrystalResurrect,
}

public static partial class OfferDecisionService
{
    private static string _resurrectSource = "";

    /// <summary>Tells the next offer in the hub what went before it.</summary>
    public static void SetPendingEntryContext(OfferEntryContext context) { }

    /// <summary>A defeat, by what had kept the hero alive before.</summary>
    public static OfferEntryContext ResolveDefeatExitContext() => _resurrectSource switch
    {
        "ads" => OfferEntryContext.AfterDefeatAfterAdResurrect,
        "crystals" => OfferEntryContext.AfterDefeatAfterCrystalResurrect,
        _ => OfferEntryContext.AfterDefeat,
    };

    public static void MarkRunResurrectUsed(string? source) => _resurrectSource = source ?? "";
}
