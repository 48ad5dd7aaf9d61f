/*
 * Puts a fresh TestAdNetwork into MaxSdk.Current on install, with a panel section that reads and
 * sets its next outcome; a reset empties MaxSdk.Current again.
 */
using vendrel.ads.max;

namespace Dunmere.StandIns;

/// <summary>Test advertisements take the place of the mediation package.</summary>
public sealed class AdsStandIn : Subsystem
{
    public override void Reset() => MaxSdk.Current = null;

    public override void Install()
    {
        var network = new TestAdNetwork();
        MaxSdk.Current = network;
        StandInPanel.AddSection("panel_next_ad", () => StandInPanel.Choice("panel_ad_", () => network.Next, next => network.Next = next));
    }
}
