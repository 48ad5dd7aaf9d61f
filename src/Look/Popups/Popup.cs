using SkiaSharp;

namespace Dunmere;

/// <summary>The frame of a popup: a panel in the middle of the darkened screen, with its title on a banner and perhaps a way out.</summary>
public sealed class Popup : Widget
{
    /// <summary>How much of the screen's light an open popup takes.</summary>
    internal const float Darkness = 2 / 3f;

    /// <summary>Those that may still be open, the latest one last.</summary>
    private static readonly List<Popup> Opened = [];

    public Popup(string titleKey, Action? close = null)
    {
        Anchor = Anchor.Stretch;
        BlocksInput = true;
        Children.Add(Panel = new BannerPanel { Title = titleKey, Anchor = Anchor.Center });
        if (close is null) return;
        Panel.Children.Add(new Button
        {
            Name = "ButtonClose", Icon = Icons.Get("close"), Style = ButtonStyle.Danger, Width = 68, Height = 68, Click = close,
            Anchor = Anchor.TopRight, Margin = (0, -Panel.Padding.Top - 22, -Panel.Padding.Right - 22, 0),
        });
    }

    /// <summary>What the popup holds.</summary>
    public Widget Content
    {
        set
        {
            value.Anchor = Anchor.Stretch;
            Panel.Children.Add(value);
            // The way out lies over the content.
            value.SetAsFirstSibling();
        }
    }

    public BannerPanel Panel { get; }

    /// <summary>Lets the panel jump out and the rest go dark.</summary>
    public void Open()
    {
        Opened.RemoveAll(popup => popup == this || !popup.IsShown);
        Opened.Add(this);
        Renew();
        Opacity = 0;
        this.FadeTo(1, 0.12f);
        Panel.PopIn();
        Panel.Unfurl();
        SoundManager.Play(Sounds.PanelOpen);
    }

    /// <summary>The same after some seconds, in which nothing of it is seen.</summary>
    public void Open(float after)
    {
        Opacity = 0;
        Tween.Run(this, after, _ => Opacity = 0, TweenChannel.Opacity).Then(Open);
    }

    /// <summary>How far the screen is darkened by now; 1 under a popup that has opened.</summary>
    internal static float ShadowOfAll => 1 - LightPast(null);

    private bool IsShown => this.Exists() && ActiveInHierarchy;

    /// <summary>However many are open, the screen is darkened once: by the latest, which takes over as it fades in.</summary>
    protected override void OnDraw(SKCanvas canvas)
    {
        if (LightPast(this) is > 0 and var share) canvas.DrawColor(Palette.Shadow.Fade(share * Darkness), SKBlendMode.SrcOver);
    }

    /// <summary>What is left to darken for a popup under the later ones; for none, under all of them.</summary>
    private static float LightPast(Popup? popup)
    {
        var share = 1f;
        for (var i = Opened.Count - 1; i >= 0 && Opened[i] != popup; i--)
            if (Opened[i].IsShown) share *= 1 - Opened[i].Opacity;
        return share;
    }
}
