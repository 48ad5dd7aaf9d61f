namespace Dunmere;

/// <summary>Tells the player that his progress can't be written: once, until a save has worked again.</summary>
public sealed class SaveWarning : Component
{
    private const float ReadingSeconds = 12;

    private readonly Bubble _bubble = new() { Name = nameof(SaveWarning), Anchor = Anchor.TopCenter, Margin = 28, Active = false };
    private bool _isTold;

    protected override void OnCreated()
    {
        _bubble.Children.Add(new Image(Icons.Get("down")) { Height = 56 });
        _bubble.Children.Add(new Label("save_failing") { Size = 30, Colour = Palette.TextOnCream, Wraps = true, Width = 860 });
        Object.Children.Add(_bubble);
    }

    protected override void OnFrame()
    {
        if (Prefs.Store.IsFailing == _isTold || !MenuManager.IsFirstInteractiveReady) return;
        _isTold = _bubble.Active = Prefs.Store.IsFailing;
        if (!_isTold) return;
        SoundManager.Play(Sounds.Refusal);
        _bubble.Opacity = 1;
        _bubble.PopIn();
        _bubble.FadeTo(0).After(ReadingSeconds).Then(() => _bubble.Active = false);
    }
}
