using vendrel.localization;

namespace Dunmere;

/// <summary>The line of the settings that names the language and steps through the others.</summary>
public sealed class DunmereLanguageControls : Component
{
    public ITextTarget? textField;

    public void BT_NextLang() => DunmereLanguagePresentation.Instance.Alive()?.MoveLanguage(+1);
    public void BT_PrewLang() => DunmereLanguagePresentation.Instance.Alive()?.MoveLanguage(-1);

    public void RefreshLabel()
    {
        if (textField is not null && DunmereLanguagePresentation.Instance.Exists()) textField.Text = Localization.Get("language");
    }

    protected override void OnEnabled()
    {
        DunmereLanguagePresentation.LanguageChanged += HandleLanguageChanged;
        RefreshLabel();
    }

    protected override void OnDisabled() => DunmereLanguagePresentation.LanguageChanged -= HandleLanguageChanged;

    private void HandleLanguageChanged()
    {
        RefreshLabel();
        DataManager.instance?.Click();
        // Texts that code has put together don't follow by themselves.
        foreach (var skill in Scenes.FindAll<Skill>()) skill.ManualUpdate();
        foreach (var dialogue in Scenes.FindAll<DunmereDialogueLocalization>()) dialogue.ManualUpdate();
        UpgraderMenu.instance.Alive()?.ManualUpdate();
    }
}
