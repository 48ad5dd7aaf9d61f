namespace AdDirector;

/// <summary>How menus find their parts by name, and treat them. A part that is missing is skipped.</summary>
internal static class AdMenuParts
{
    /// <summary>The object itself and all below it, depth first, inactive ones included.</summary>
    public static IEnumerable<SceneObject> Tree(this SceneObject? root) => root is null ? [] : root.Children.SelectMany(Tree).Prepend(root);

    /// <summary>A later name is tried only when the one before isn't found.</summary>
    public static SceneObject? Named(this SceneObject? root, params string[] names) => root.Named(StringComparer.Ordinal, names);

    public static SceneObject? NamedInAnyCase(this SceneObject? root, params string[] names) =>
        root.Named(StringComparer.OrdinalIgnoreCase, names);

    public static T? First<T>(this SceneObject? root) where T : Widget => root.Tree().OfType<T>().FirstOrDefault();
    public static Label? Text(this SceneObject? root, string name) => root.Tree().OfType<Label>().FirstOrDefault(text => text.Name == name);
    public static Image? Picture(this SceneObject? part) => part as Image ?? (part as AdPictureButton)?.Image;

    /// <summary>How far its middle lies from that of another widget, in the space of that one.</summary>
    public static Vector2 MiddleIn(this Widget part, Widget other) => part.ConvertTo(other, Half(part)) - Half(other);

    public static void Show(this SceneObject? part, bool isShown) => part?.Active = isShown;

    /// <summary>A blank text hides its label.</summary>
    public static void ShowText(this Label? label, string text)
    {
        label?.Text = text;
        label.Show(!text.IsBlank());
    }

    public static void Fire(this Animator? animator, string? trigger)
    {
        if (animator.Exists() && !trigger.IsBlank()) animator.SetTrigger(trigger);
    }

    /// <summary>Calls back once a frame, from 0 on, with the share of some real seconds that has passed; never with 1.</summary>
    public static IEnumerator Animate(float seconds, Action<float> pose)
    {
        for (var elapsed = 0f; elapsed < seconds; elapsed += Clock.UnscaledDeltaTime)
        {
            pose(elapsed / seconds);
            yield return null;
        }
    }

    /// <summary>Real seconds; not even a frame where they are 0.</summary>
    public static IEnumerator Pause(float seconds)
    {
        if (seconds > 0) yield return Wait.RealSeconds(seconds);
    }

    public static DunmereAdCatalog? StageCatalog() => Scenes.Find<DunmereAdAdapter>(includeInactive: true)?.catalog;

    private static Vector2 Half(Widget part) => new Vector2(part.RectSize.Width, part.RectSize.Height) / 2;

    private static SceneObject? Named(this SceneObject? root, StringComparer comparer, string[] names) =>
        names.Select(name => root.Tree().FirstOrDefault(part => comparer.Equals(part.Name, name)))
            .FirstOrDefault(part => part is not null);
}
