/*
 * Holds one format's root and the parts that the menu setup works with. Configure sets the format
 * and then lets AutoBind look up missing parts by name or type. References that are already set
 * are kept, so a repeated call only fills gaps.
 */
namespace AdDirector;

/// <summary>The root of a menu as it is laid out for one format.</summary>
public sealed class DunmereAdMenuFormatView : Component
{
    public AdLayoutFormat format;
    public Widget? root;
    public AdMenuLayout layout = new();
    public DunmereAdAnvilPresenter? anvilPresenter;

    public Widget? Root => root ?? Object as Widget;

    /// <summary>
    /// False means that the name tells nothing, though format is then still Portrait. "Menu_Square"
    /// gives Square and true, "Menu" gives Portrait and false. Landscape wins if a name has both
    /// words.
    /// </summary>
    public static bool TryInferFormatFromName(string? name, out AdLayoutFormat format)
    {
        format = Has("Landscape") || Has("Lanscape") ? AdLayoutFormat.Landscape16x9
            : Has("Square") ? AdLayoutFormat.Square1x1
            : AdLayoutFormat.Portrait9x16;
        return format != AdLayoutFormat.Portrait9x16 || Has("Portrait");

        bool Has(string word) => name?.Contains(word, StringComparison.OrdinalIgnoreCase) == true;
    }

    public void InferFormatFromName()
    {
        // A name that tells nothing leaves the format as it was.
        if (TryInferFormatFromName(Object.Name, out var named)) format = named;
    }

    public void Configure(AdLayoutFormat targetFormat)
    {
        format = targetFormat;
        AutoBind();
    }

    /// <summary>Fills what is empty, by the names of the objects.</summary>
    public void AutoBind()
    {
        var start = Root ?? Object;
        layout.canvas ??= Object as Canvas;
        layout.panelRoot ??= start.Named("AdMenuPanel") as Widget;
        // Must follow the search for panelRoot: the texts can be found from start instead, but the
        // primary button is looked for in panelRoot alone.
        layout.BindPanel(layout.panelRoot ?? start);
        layout.BindTopBar(start);
        layout.lootDeckPresenter ??= start.GetInChildren<DunmereAdLootDeckPresenter>();
        anvilPresenter ??= start.GetInChildren<DunmereAdAnvilPresenter>();
    }

    /// <summary>
    /// One of the two may still be null when this returns true.
    /// </summary>
    public bool TryGetStatBinding(DunmereAdRewardStatKey key, out Label? text, out Animator? animator)
    {
        var binding = layout.FindBinding(key);
        (text, animator) = (binding?.text, binding?.animator);
        return text is not null || animator is not null;
    }
}
