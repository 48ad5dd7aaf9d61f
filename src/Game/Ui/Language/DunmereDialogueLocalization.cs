using vendrel.localization;

namespace Dunmere;

/// <summary>Keeps the first line of a dialogue in the player's language. No scene of the game has one.</summary>
public sealed class DunmereDialogueLocalization : Component
{
    public string localisedText = "";

    public void ManualUpdate()
    {
        if (DunmereLanguagePresentation.Instance.Exists() && Get<DialogueZone>() is { Lines.Count: > 0 } zone)
            zone.Lines[0] = Localization.Get(localisedText);
    }

    protected override void OnEnabled()
    {
        DunmereLanguagePresentation.LanguageChanged += ManualUpdate;
        ManualUpdate();
    }

    protected override void OnDisabled() => DunmereLanguagePresentation.LanguageChanged -= ManualUpdate;
}
