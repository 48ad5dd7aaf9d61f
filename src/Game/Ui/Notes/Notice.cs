namespace Dunmere;

/// <summary>A few words at the upper edge, over all screens, that go by themselves.</summary>
public abstract class Notice : Component
{
    private readonly Bubble _bubble;
    private readonly Label _words;

    /// <param name="wrapsAt">The width at which longer words go on in another line.</param>
    protected Notice(string icon, float? wrapsAt = null)
    {
        _words = new() { Size = 30, Colour = Palette.TextOnCream, Wraps = wrapsAt is not null };
        if (wrapsAt is { } width) _words.Width = width;
        _bubble = new Bubble
        {
            Name = GetType().Name, Anchor = Anchor.TopCenter, Active = false,
            Children = { new Image(Icons.Get(icon)) { Height = 56 }, _words },
        };
    }

    protected override void OnCreated() => Object.Children.Add(_bubble);

    protected void Tell(string key, float seconds)
    {
        SoundManager.Play(Sounds.Refusal);
        _words.Key = key;
        (_bubble.Active, _bubble.Opacity) = (true, 1);
        _bubble.PopIn();
        _bubble.FadeTo(0).After(seconds).Then(Withdraw);
    }

    protected void Withdraw() => _bubble.Active = false;
}
