using System.Collections;
using vendrel;

namespace Dunmere;

/// <summary>
/// The story in four pictures: shown before the first hub, and again from the side menu. A tap shows all of it at once;
/// then a button leads on.
/// </summary>
public sealed partial class ComicsMenu : Menu, IPressListener
{
    private const string ComicsAtlasAddress = "comics-atlas";
    private const int MusicChecks = 30;

    /// <summary>Seconds before each picture; those without an entry take the usual interval.</summary>
    public float[] frameRevealDelaysSeconds = [];

    public float frameRevealIntervalSeconds = 0.75f;

    /// <summary>The story stands at least so long before a first start goes on.</summary>
    public float minimumStartupDelaySeconds = 2.5f;

    private bool _animationComplete, _transitionStarted;
    private double _shownAt;
    private Action? _replayClosed;
    private bool _isReplay;
    private Routine? _animation, _music;
    private AssetHandle<SpriteAtlas>? _atlas;

    public override void Show() => Open(isReplay: false, null);

    /// <summary>Tells the story again; <paramref name="closed"/> is called when the player has closed it.</summary>
    public void ShowReplay(Action? closed) => Open(isReplay: true, closed);

    public override void Hide()
    {
        ReleaseAtlas();
        base.Hide();
    }

    protected override void OnDestroyed() => ReleaseAtlas();

    void IPressListener.OnPointerDown(PointerEvent e)
    {
        if (!_animationComplete && !_transitionStarted && e.Button == PointerButton.Left) Complete();
    }

    /// <summary>The rest of the story at once, or on to the game.</summary>
    public void BT_Skip()
    {
        if (!_animationComplete)
        {
            Complete();
            return;
        }
        if (_transitionStarted) return;
        _transitionStarted = true;
        _play.Interactable = false;
        DataManager.instance?.Click();
        if (!_isReplay)
        {
            StartRoutine(CompleteFirstStart());
            return;
        }
        var closed = _replayClosed;
        (_isReplay, _replayClosed) = (false, null);
        Hide();
        closed?.Invoke();
    }

    private void Open(bool isReplay, Action? closed)
    {
        base.Show();
        (_isReplay, _replayClosed) = (isReplay, closed);
        _transitionStarted = _animationComplete = false;
        _shownAt = Clock.RealTime;
        _play.Active = false;
        foreach (var frame in _frames) frame.Active = false;
        ReleaseAtlas();
        _atlas = Assets.Load<SpriteAtlas>(ComicsAtlasAddress);
        _atlas.Completed += Begin;
    }

    private void Begin(AssetHandle<SpriteAtlas> atlas)
    {
        // A story that was closed meanwhile has let go of its pictures.
        if (atlas != _atlas || !onScene) return;
        if (!atlas.Succeeded || !PutIn(atlas.Result!))
        {
            Log.Error($"[ComicsMenu] Failed to load every comic frame from {ComicsAtlasAddress}.");
            ShowPlay();
            return;
        }
        _music?.Stop();
        _music = StartRoutine(StartMusic());
        _animation?.Stop();
        _animation = StartRoutine(Reveal());
    }

    private bool PutIn(SpriteAtlas atlas)
    {
        var isWhole = _frames.Length > 0;
        foreach (var frame in _frames)
        {
            frame.Sprite = atlas.GetSprite(frame.Name);
            if (frame.Sprite is not null) continue;
            Log.Error($"[ComicsMenu] Missing comic sprite {frame.Name}.");
            isWhole = false;
        }
        return isWhole;
    }

    private IEnumerator Reveal()
    {
        for (var i = 0; i < _frames.Length; i++)
        {
            var delay = i == 0 ? 0 : i < frameRevealDelaysSeconds.Length ? frameRevealDelaysSeconds[i] : frameRevealIntervalSeconds;
            if (delay > 0) yield return Wait.RealSeconds(delay);
            _frames[i].Active = true;
            _frames[i].PopIn();
            foreach (var text in _frames[i].AllWidgets<Label>()) text.Type();
        }
        ShowPlay();
    }

    private void Complete()
    {
        _animation?.Stop();
        foreach (var frame in _frames)
        {
            frame.Active = true;
            foreach (var text in frame.AllWidgets<Label>()) text.ShowAll();
        }
        ShowPlay();
    }

    private void ShowPlay()
    {
        _animationComplete = true;
        _play.Active = _play.Interactable = true;
        _play.Renew();
        _play.PopIn();
    }

    private static IEnumerator StartMusic()
    {
        for (var i = 0; i < MusicChecks; i++)
        {
            if (MenuManager.instance.Alive() is { } menus && SoundManager.Exists)
            {
                menus.PlayMenuMusic();
                yield break;
            }
            yield return null;
        }
    }

    private IEnumerator CompleteFirstStart()
    {
        var left = _shownAt + minimumStartupDelaySeconds - Clock.RealTime;
        if (left > 0) yield return Wait.RealSeconds((float)left);
        var isCovered = false;
        if (SocialManager.instance.Alive() is { IsCloudLoadInProgress: true } cloud)
        {
            if (MenuManager.instance.Alive() is { } covering)
            {
                // Without a callback: what follows may come before the cover is up, and lifts it again.
                covering.shutter.Show();
                isCovered = true;
            }
            while (cloud.IsCloudLoadInProgress) yield return null;
        }
        // A save that has just come from the cloud makes the scene load anew. One from earlier in this run stops no later story.
        if (ResetGuard.IsResetting) yield break;
        MenuManager.instance.Alive()?.CompleteFirstStartupComics(isCovered);
    }

    private void ReleaseAtlas()
    {
        foreach (var frame in _frames) frame.Sprite = null;
        Assets.Release(_atlas);
        _atlas = null;
    }
}
