/*
 * Fills a comic frame with animated figures. The constructor only keeps a function such as Peace
 * or Departure; OnRefresh calls it and adds what it returns as children, so no rig is made before
 * the first refresh. Player places each rig in the picture.
 */
using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>Who plays in a picture of the story: the game's own figures, made only when the picture is shown.</summary>
internal sealed class ComicCast : Widget
{
    /// <summary>The picture's drawn border.</summary>
    private const float Border = 16;

    private readonly Func<Widget[]> _players;

    public ComicCast(Func<Widget[]> players) => (_players, Anchor) = (players, Anchor.Stretch);

    /// <summary>
    /// Leaves 16 free at each edge: a picture of 800 by 500 gives 16, 16 to 784, 484.
    /// </summary>
    protected override SKRect? Window => new SKRect(Border, Border, RectSize.Width - Border, RectSize.Height - Border);

    public static Widget[] Peace() =>
    [
        Player(RaggedHero(), "Idle", 420, 400, zoom: 0.82f),
        Player(new CharacterRig("princess"), "Idle", 690, 400, zoom: 0.82f),
    ];

    public static Widget[] Abduction() =>
    [
        Player(new CharacterRig("king"), "Idle", 580, 556, zoom: 0.9f),
        Player(new CharacterRig("princess"), "distressed", 222, 336, zoom: 0.68f),
        new Image(ArtLibrary.Sprite("comics/cage")) { Anchor = Anchor.TopLeft, Margin = (112, 0, 0, 0) },
    ];

    public static Widget[] Departure() => [Player(RaggedHero(), "Run", 690, 402, zoom: 0.9f)];

    protected override void OnRefresh()
    {
        // Refreshes can come again; without this check each would add the same figures once more.
        if (Children.Count > 0) return;
        foreach (var player in _players()) Children.Add(player);
    }

    /// <summary>As he was when it all began, whatever he wears by now.</summary>
    private static CharacterRig RaggedHero()
    {
        var hero = new CharacterRig("hero");
        hero.ResetEquipment();
        hero.Equip(RigLayer.Armor, Wardrobe.Bare().Armor[0]);
        return hero;
    }

    /// <summary>
    /// The figure has no size of its own: x and feet give a point measured from the picture's top
    /// left corner. Peace sets both players at 400, so they stand on one line.
    /// </summary>
    private static Figure Player(CharacterRig rig, string motion, float x, float feet, float zoom)
    {
        (rig.Animator.IsUnscaled, rig.Animator.Rest) = (true, motion);
        return new Figure(new SceneObject("Player") { Components = { rig } })
        {
            Zoom = zoom, Width = 0, Height = 0, Anchor = Anchor.TopLeft, Offset = new Vector2(x, feet),
        };
    }
}
