/*
 * Measures the hero's way to the door, for the progress bar and for the revive.
 * ConfigureArenaProgress runs after LayOut has chosen the door; it lays a row of points from hero
 * to door, hands them to the tracker and notes the midpoint and the direction. OnFrame then
 * compares the hero with that midpoint and passes the result to Universe.
 */
using System.Numerics;

namespace Dunmere;

// The way from the hero to the door: the progress bar follows it, and its second half earns a revive.
public sealed partial class GameRND
{
    private const string ArenaProgressRootName = "ArenaLevelProgressRuntime", ArenaProgressPointNamePrefix = "Point_";
    private const float ArenaProgressMarkerSpacing = 18;
    private const int ArenaProgressMinSegments = 2, ArenaProgressMaxSegments = 8;

    private SceneObject? _hero;
    private float arenaProgressMidpointX;
    private int arenaProgressDirection = 1;
    private bool arenaMidpointReached;

    public void ConfigureArenaProgress()
    {
        var scene = Object.Scene!;
        _hero = Universe.instance?.player?.Object ?? Root("Player");
        if (_hero is null || currentDoor is null) return;
        arenaMidpointReached = false;
        Universe.instance?.canResurrect = false;

        var root = Root(ArenaProgressRootName);
        if (root is null) scene.Add(root = new SceneObject(ArenaProgressRootName));
        var path = root.Get<LevelPath>() ?? root.Add<LevelPath>();
        var tracker = root.Get<LevelProgressTracker>() ?? root.Add<LevelProgressTracker>();
        var (start, end) = (_hero.WorldPosition, currentDoor.WorldPosition);
        (arenaProgressDirection, arenaProgressMidpointX) = (end.X < start.X ? -1 : 1, (start.X + end.X) / 2);
        // The points are handed over explicitly, and the cache is rebuilt after they are set,
        // before the tracker takes the path.
        path.useChildrenAsPoints = false;
        path.points = [.. RebuildArenaProgressPoints(root, start, end)];
        path.RebuildCache();
        tracker.SetManualPath(path, _hero);
        tracker.ManualUpdate();

        SceneObject? Root(string name) => scene.Roots.FirstOrDefault(o => o.Name == name);
    }

    public static SceneObject[] RebuildArenaProgressPoints(SceneObject parent, Vector2 start, Vector2 end)
    {
        // One segment for each 18 units begun, kept between 2 and 8: a distance of 50 gives 3
        // segments and 4 points, 200 gives 8.
        var steps = MathF.Ceiling(Vector2.Distance(start, end) / ArenaProgressMarkerSpacing);
        var segments = float.IsFinite(steps)
            ? Math.Clamp((int)steps, ArenaProgressMinSegments, ArenaProgressMaxSegments)
            : ArenaProgressMinSegments;
        var points = new SceneObject[segments + 1];
        for (var i = 0; i <= segments; i++)
        {
            points[i] = EnsureArenaProgressPoint(parent, i);
            points[i].WorldPosition = Vector2.Lerp(start, end, (float)i / segments);
        }
        // Removes what a longer earlier path left over, from the end so that the indices still to
        // come do not shift.
        for (var i = parent.Children.Count - 1; i > segments; i--) parent.Children[i].Destroy();
        return points;
    }

    /// <summary>
    /// Points are known by their position among the children and are reused, so the parent must
    /// hold nothing else: other children would be renamed and moved, or destroyed as surplus.
    /// </summary>
    public static SceneObject EnsureArenaProgressPoint(SceneObject parent, int index)
    {
        while (parent.Children.Count <= index) parent.Children.Add(new SceneObject());
        var point = parent.Children[index];
        point.Name = $"{ArenaProgressPointNamePrefix}{index}";
        return point;
    }

    protected override void OnFrame()
    {
        if (Universe.instance is not { } battle || !_hero.Exists()) return;
        // The direction makes this work both ways: from 0 to a door at -40 the midpoint is -20,
        // and a hero at -25 gives -5 * -1 = 5. Once reached it stays so, even if he walks back.
        arenaMidpointReached |= (_hero.WorldPosition.X - arenaProgressMidpointX) * arenaProgressDirection >= 0;
        // Written anew each time, so a value set elsewhere lasts only until the next frame.
        battle.canResurrect = arenaMidpointReached;
    }
}
