namespace AdDirector.Core;

/// <summary>How a component of a stage fills a reference that was left empty.</summary>
public static class AdSearch
{
    /// <summary>On its own object, above it, below it, and at last anywhere; inactive objects count.</summary>
    public static T? FindNearest<T>(this Component from) where T : class =>
        from.Object.GetInParents<T>() ?? from.Object.GetInChildren<T>() ?? Scenes.Find<T>(includeInactive: true);

    /// <summary>The adapter that <paramref name="behaviour"/> names, else the nearest one, which it names from then on.</summary>
    public static IAdGameAdapter? FindAdapter(this Component from, ref Component? behaviour)
    {
        if (behaviour.Alive() is not IAdGameAdapter) behaviour = from.FindNearest<IAdGameAdapter>() as Component;
        return behaviour as IAdGameAdapter;
    }
}
