/*
 * Builds the widgets of the perk board: a background that takes taps and, over the bottom centre,
 * the picture of the tree with one layer for lines and one for buttons. The constructor is
 * private, so a board comes from Authored, which lets a PrestigeBoardBuilder fill buttonsRoot,
 * first with Generate and then with LoadLayout. A tap on the background clears the selection
 * through PrestigeManager, if there is one.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>The tree with its perks. Places on it count from its lower left corner.</summary>
public sealed class PrestigeMenuContent : Widget
{
    public static readonly Vector2 TreeSize = new(1380, 1080);

    public readonly Widget linesRoot = new("Lines") { IgnoresInput = true }, buttonsRoot = new("Buttons");

    private PrestigeMenuContent() : base("PerkTree")
    {
        // The board starts hidden, and nothing in this class turns it on.
        Active = false;
        Children.Add(new PrestigeBoardBackgroundClick());
        Children.Add(new Widget
        {
            Anchor = Anchor.BottomCenter, Width = TreeSize.X, Height = TreeSize.Y,
            Children =
            {
                new Image(ArtLibrary.Sprite("rebirth/tree")) { Anchor = Anchor.Stretch, IgnoresInput = true },
                linesRoot,
                buttonsRoot,
            },
        });
    }

    public static PrestigeMenuContent Authored()
    {
        var content = new PrestigeMenuContent();
        var builder = new PrestigeBoardBuilder(content.buttonsRoot)
        {
            perkDatabase = PrestigeManager.Instance.Alive()?.Database,
            layout = PrestigeBoardLayoutSO.Authored(),
        };
        builder.Generate();
        builder.LoadLayout();
        return content;
    }
}

/// <summary>A tap beside the perks lets the chosen one go.</summary>
public sealed class PrestigeBoardBackgroundClick : Pressable
{
    public PrestigeBoardBackgroundClick() : base("PerkBackground")
    {
        Anchor = Anchor.Stretch;
        Click = static () => PrestigeManager.Instance.Alive()?.ClearSelection();
    }

    protected override float Swell => 1;
}
