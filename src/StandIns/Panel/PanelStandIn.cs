namespace Dunmere.StandIns;

/// <summary>Puts the panel of the stand-ins behind its key.</summary>
public sealed class PanelStandIn : Subsystem
{
    public override void Reset() => StandInPanel.Reset();

    public override void Install()
    {
        Input.KeyPressed -= OnKey;
        Input.KeyPressed += OnKey;
    }

    private static void OnKey(Key key)
    {
        if (key == StandInPanel.Shortcut) StandInPanel.Toggle();
    }
}
