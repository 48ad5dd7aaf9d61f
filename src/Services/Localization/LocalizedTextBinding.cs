namespace vendrel.localization;

/// <summary>
/// Writes the text of a key into its object, or into the first component there that shows a text. No screen has one: their labels
/// know their keys.
/// </summary>
public sealed class LocalizedTextBinding : Component
{
    private ILocalizationService? _service;
    private string? _key;

    /// <summary>Where the text goes. Chosen by itself unless set.</summary>
    public ITextTarget? textComponent { get; set; }

    public string? key { get => _key; init => _key = value; }
    public string? prefix, suffix;

    /// <summary>Values for the marks "@", "#", "$" and "%".</summary>
    public string? placeholder1, placeholder2, placeholder3, placeholder4;

    public bool refreshEveryFrame;

    public void SetKey(string? value)
    {
        _key = value;
        Refresh();
    }

    public void SetText(string? text)
    {
        if (textComponent is not null) textComponent.Text = text ?? "";
    }

    public void Refresh()
    {
        FollowService(Localization.Service);
        SetText(string.IsNullOrWhiteSpace(_key) ? "" : prefix + Fill(Localization.Get(_key)) + suffix);
    }

    protected override void OnCreated() => textComponent ??= Object as ITextTarget ?? Get<ITextTarget>();

    protected override void OnEnabled() => Refresh();

    protected override void OnFrame()
    {
        if (refreshEveryFrame || _service != Localization.Service) Refresh();
    }

    protected override void OnDisabled() => FollowService(null);

    private void FollowService(ILocalizationService? service)
    {
        if (_service == service) return;
        if (_service is not null) _service.LanguageChanged -= HandleLanguageChanged;
        _service = service;
        if (service is not null) service.LanguageChanged += HandleLanguageChanged;
    }

    private void HandleLanguageChanged(string language) => Refresh();

    private string Fill(string sentence) =>
        sentence.Replace("@", placeholder1).Replace("#", placeholder2).Replace("$", placeholder3).Replace("%", placeholder4);
}
