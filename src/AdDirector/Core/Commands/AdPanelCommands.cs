/*
 * Shows or hides a panel by handing its id to the stage's adapter; both commands finish in the
 * same step and don't wait for the panel.
 */
namespace AdDirector.Core;

public sealed class AdShowPanelCommand : AdCommand
{
    public string? panelId;
    public object? payload;

    public override IEnumerator Execute(AdPlaybackContext context)
    {
        context.Adapter.ShowPanel(panelId, payload);
        yield break;
    }
}

public sealed class AdHidePanelCommand : AdCommand
{
    public string? panelId;

    public override IEnumerator Execute(AdPlaybackContext context)
    {
        context.Adapter.HidePanel(panelId);
        yield break;
    }
}
