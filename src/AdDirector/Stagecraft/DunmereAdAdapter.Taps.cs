namespace AdDirector;

/// <summary>Taps are shown on a canvas of their own, over everything.</summary>
public sealed partial class DunmereAdAdapter : IAdScreenFeedbackAdapter
{
    public Canvas? tapFeedbackRoot;
    public int tapFeedbackSortingOrder = 32000;
    public float tapFeedbackLifetime = 1;

    /// <summary>Only an effect that is a widget can be shown so; its middle comes to lie on the point.</summary>
    public bool PlayScreenFeedback(string? feedbackId, Vector2 screenPosition, float scale)
    {
        if (catalog?.FindVfx(feedbackId)?.Create() is not Widget feedback) return false;
        (feedback.Anchor, feedback.Pivot) = (Anchor.TopLeft, new Vector2(0.5f));
        (feedback.Offset, feedback.Scale) = (AdScreen.ToInterface(screenPosition), new Vector2(Math.Max(scale, 0.01f)));
        EnsureTapFeedbackRoot().Children.Add(feedback);
        feedback.Destroy(after: tapFeedbackLifetime);
        return true;
    }

    private Canvas EnsureTapFeedbackRoot()
    {
        if (!tapFeedbackRoot.Exists()) Object.Scene!.Add(tapFeedbackRoot = new Canvas("AdTapOverlayCanvas"));
        (tapFeedbackRoot.Order, tapFeedbackRoot.KeepsSafeArea, tapFeedbackRoot.IgnoresInput) = (tapFeedbackSortingOrder, false, true);
        return tapFeedbackRoot;
    }
}
