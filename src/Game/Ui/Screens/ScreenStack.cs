using vendrel;

namespace Dunmere;

/// <summary>All screens of the main scene, each on a canvas of its own. In a layer, what is added later lies on top.</summary>
public sealed class ScreenStack
{
    private static readonly Type[] Sets =
    [
        .. typeof(IScreenSet).Assembly.GetTypes()
            .Where(type => type.IsClass && type.IsAssignableTo(typeof(IScreenSet)))
            .OrderBy(type => type.Name, StringComparer.Ordinal),
    ];

    private readonly List<(ScreenLayer Layer, Menu Menu, Canvas Canvas)> _screens = [];

    /// <summary>From the lowest to the topmost.</summary>
    public IEnumerable<Canvas> Canvases => _screens.OrderBy(screen => screen.Layer).Select(screen => screen.Canvas);

    /// <summary>Something lies over the hub or the battle.</summary>
    public bool CoversGround => _screens.Exists(static screen => screen.Layer != ScreenLayer.Ground && screen.Menu.onScene);

    /// <summary>A screen of that layer is open, perhaps under others.</summary>
    public bool Shows(ScreenLayer layer) => _screens.Exists(screen => screen.Layer == layer && screen.Menu.onScene);

    /// <summary>The screen that lies over all others; null while only the hub or the battle is shown.</summary>
    public Menu? Topmost => CoversGround ? _screens.Where(screen => screen.Menu.onScene).OrderBy(screen => screen.Layer).Last().Menu : null;

    /// <summary>Asks every feature for its screens.</summary>
    public void Gather(MenuManager menus)
    {
        foreach (var set in Sets) ((IScreenSet)Activator.CreateInstance(set)!).AddTo(this, menus);
    }

    /// <summary>What the scene is made of: all screens, and under the popups the dusk.</summary>
    public List<Canvas> BuildLayers()
    {
        var layers = Canvases.ToList();
        layers.Insert(_screens.Count(static screen => screen.Layer < ScreenLayer.Popups), new Dusk());
        return layers;
    }

    /// <param name="reachesEdges">The screen also fills what notches and rounded corners cut into.</param>
    public T Add<T>(ScreenLayer layer, T menu, bool reachesEdges = false) where T : Menu
    {
        _screens.Add((layer, menu, new Canvas(typeof(T).Name) { Active = false, KeepsSafeArea = !reachesEdges, Components = { menu } }));
        return menu;
    }
}
