using System.Numerics;

namespace Dunmere;

/// <summary>What the cover shows.</summary>
public sealed partial class Shutter
{
    /// <summary>Short loads show nothing but the cover.</summary>
    private const float LoadingDelay = 0.35f;

    private readonly Image _head = new(ArtLibrary.Sprite("icons/hero"))
    {
        Height = 190, Anchor = Anchor.BottomCenter, Pivot = new Vector2(0.5f, 1),
    };
    private Widget? _loading;

    /// <summary>Tells that the game is at work: the hero hops on the spot.</summary>
    private Widget Loading => _loading ??= new Column("Loading")
    {
        Active = false, Pack = Align.Center, Gap = 26, Anchor = Anchor.Stretch,
        Children =
        {
            new Widget { Width = 200, Height = 250, Children = { _head } },
            new Label(static () => ContentLoadingPanel.Translate("loading", "Loading...")) { Size = new TextSize(48, true) },
        },
    };

    private IEnumerable<SceneObject> Layout() =>
    [
        new Sunburst(),
        // However short the start is, the game says its name.
        new Logo { Anchor = Anchor.TopCenter, Margin = 110, ShowWhen = static () => !MenuManager.IsFirstInteractiveReady },
        Loading,
    ];

    private void ShowLoading(bool isShown)
    {
        if (Loading.Active == isShown) return;
        Loading.Active = isShown;
        Tween.Cancel(_head, TweenChannel.Place);
        if (!isShown) return;
        Loading.Opacity = 0;
        Loading.FadeTo(1).After(LoadingDelay);
        Tween.Run(_head, 0.62f, Hop, TweenChannel.Place).With(Ease.Linear).Forever();
    }

    private void Hop(float way)
    {
        var height = Ease.Bump(way);
        var squash = MathF.Max(0, 1 - height * 4) * 0.1f;
        _head.Offset = new Vector2(0, -58 * height);
        _head.Scale = new Vector2(1 + squash, 1 - squash);
    }
}
