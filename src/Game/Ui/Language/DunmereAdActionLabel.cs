using vendrel.localization;

namespace Dunmere;

/// <summary>Writes the text of a key, with values in it, into the label it sits on: one of the interface or one in the world.</summary>
public class DunmereAdActionLabel : Component
{
    public string ID = "";
    public string prefix = "", sufix = "";

    /// <summary>Values for the marks "@", "#" and "$".</summary>
    public string inside = "", inside2 = "", inside3 = "";

    /// <summary>Writes the text now.</summary>
    public virtual void ManualUpdate()
    {
        if ((Object as ITextTarget ?? Get<ITextTarget>()) is { } target)
            target.Text = prefix + ChangeInsideText(Localization.Get(ID)) + sufix;
    }

    public string ChangeInsideText(string sentence) => DunmereTextFormat.ReplaceSpecialSymbols(sentence, inside, inside2, inside3);

    protected override void OnEnabled()
    {
        DunmereLanguagePresentation.LanguageChanged += Refresh;
        Refresh();
    }

    protected override void OnDisabled() => DunmereLanguagePresentation.LanguageChanged -= Refresh;

    private void Refresh()
    {
        if (DunmereLanguagePresentation.Instance.Exists()) ManualUpdate();
    }
}
