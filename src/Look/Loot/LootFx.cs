using System.Numerics;

namespace Dunmere;

/// <summary>
/// What flies when something is taken from the board: coins to their counter, gear to its card. The flying pieces are kept
/// for the next time, across all cells and scenes.
/// </summary>
public static class LootFx
{
    /// <param name="Icon">What each piece shows.</param>
    /// <param name="Goal">Name of the widget that the pieces fly to; without one they scatter and fade.</param>
    public sealed record Kind(string Icon, int Pieces, string? Goal);

    public static readonly Kind Coins = new("coin", 7, "Coins");
    public static readonly Kind Crystals = new("crystal", 5, "Crystals");
    public static readonly Kind Loot = new("spark", 9, null);

    private const int SortingOrder = 5000;

    private static readonly Stack<FlyingPieces> Idle = new();
    private static readonly List<FlyingPieces> Flying = [];
    private static readonly List<Fanfare> Shows = [];
    private static Canvas? _root;

    /// <summary>How many flights are in the air.</summary>
    public static int Count => Flying.Count;

    /// <summary>How many wait to be used again.</summary>
    public static int IdleCount => Idle.Count;

    /// <summary>A reward has its show, or is about to.</summary>
    public static bool IsShowing => Shows.Exists(static show => show.Exists());

    public static void Burst(Kind kind, Widget from)
    {
        var goal = kind.Goal is null ? null : Interface.Find(kind.Goal);
        Rent(from).Burst(Icons.Get(kind.Icon), kind.Pieces, from.Middle, goal);
    }

    public static void Show(Fanfare fanfare)
    {
        Root().Children.Add(fanfare);
        Shows.RemoveAll(static show => !show.Exists());
        Shows.Add(fanfare);
    }

    /// <summary>Sends one picture from a widget to another one.</summary>
    public static void Fly(Sprite picture, Widget from, Widget to) => Rent(from).Fly(picture, from.Middle, to);

    /// <summary>Takes back what a cell has sent out: nobody looks at the board any more.</summary>
    public static void ReturnAll(Widget owner)
    {
        for (var i = Flying.Count - 1; i >= 0; i--)
            if (Flying[i].Owner == owner) Return(Flying[i]);
    }

    public static void ResetStatics()
    {
        Idle.Clear();
        Flying.Clear();
        Shows.Clear();
        _root = null;
    }

    internal static void Return(FlyingPieces pieces)
    {
        Flying.Remove(pieces);
        pieces.Active = false;
        pieces.Owner = null;
        if (pieces.Exists()) Idle.Push(pieces);
    }

    private static Canvas Root()
    {
        if (_root.Exists()) return _root;
        ResetStatics();
        Scenes.Keep(_root = new Canvas("FxPool") { Order = SortingOrder, IgnoresInput = true, KeepsSafeArea = false });
        return _root;
    }

    private static FlyingPieces Rent(Widget owner)
    {
        var root = Root();
        if (!Idle.TryPop(out var pieces)) root.Children.Add(pieces = new FlyingPieces());
        pieces.Owner = owner;
        pieces.Active = true;
        Flying.Add(pieces);
        return pieces;
    }
}
