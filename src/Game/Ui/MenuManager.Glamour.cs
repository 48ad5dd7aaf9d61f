namespace Dunmere;

public sealed partial class MenuManager
{
    /// <summary>Presents what a glamour chest gave.</summary>
    public void ShowGlamourDropResult(GlamourDropResult result) { }
}
