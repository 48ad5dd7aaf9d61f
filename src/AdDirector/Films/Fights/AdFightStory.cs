/*
 * Shows the fight's caption, then waits for the hero to die or the chest to be reached and plays
 * the matching ending. The constructor builds the headline and hands the C_Tell routine to a
 * Teller, which starts it once the scene runs. The defeat reuses the same headline and banner for
 * its own word, while a victory that ends the film puts the end card in their place.
 */
using Dunmere;

namespace AdDirector;

/// <summary>What is said over a fight: its headline, the word on a defeat, and after the last victory the game's name.</summary>
internal sealed class AdFightStory : Canvas
{
    private const float HeadlineSeconds = 2.4f;

    private readonly AdFraming _at = AdFraming.Current;
    private readonly Banner _banner = new() { Label = { Size = new TextSize(54, true, true) }, Colours = Palette.Watch };
    private readonly Widget _headline;

    public AdFightStory(AdFight fight, DunmereAdBuildSnapshot build) : base("Story")
    {
        (Order, IgnoresInput, KeepsSafeArea, _banner.Label.Key) = (10, true, false, fight.caption);
        Children.Add(_headline = new Widget("Headline")
        {
            Width = 700, Height = 104, Anchor = Anchor.TopCenter, Pivot = new(0.5f), Children = { _banner },
            Offset = new(0, (_at.IsTall ? 205 : 176) * _at.Scale), Scale = new(_at.Scale),
        });
        // C_Tell is an iterator, so none of its body runs before Teller starts it; by then it can
        // search the scene for the chest.
        Add(new Teller(C_Tell(fight, build)));
    }

    private static DunmereAdCombatActor? Hero => Scenes.Find<AdHeroActing>()?.Get<DunmereAdCombatActor>();

    private IEnumerator C_Tell(AdFight fight, DunmereAdBuildSnapshot build)
    {
        // Only a tall picture has room for it above a giant.
        if (!_at.IsTall) _headline.ScaleTo(0, 0.18f).With(Ease.In).After(HeadlineSeconds);
        // Null in a fight without a chest; then only the hero's death ends the wait. Fallen foes
        // alone don't end it.
        var chest = Scene!.Find<DunmereAdRouteEndTarget>();
        yield return Wait.Until(() => Hero is { IsAlive: false } || chest is { IsReached: true });
        // The chest is asked first, so a victory wins if both happened by the same check.
        yield return chest is { IsReached: true } ? C_Victory(chest.Object, fight.endsFilm ? build : null) : C_Defeat();
    }

    private IEnumerator C_Defeat()
    {
        Finale.Play(Sounds.DefeatJingle);
        var gloom = new Image { Colour = Palette.Ink, Anchor = Anchor.Stretch, Opacity = 0 };
        Children.Add(gloom);
        // Added last, the gloom would cover the headline; as first sibling it lies behind it.
        gloom.SetAsFirstSibling();
        gloom.FadeTo(0.4f, 0.7f);
        _headline.ScaleTo(0, 0.15f);
        // Longer than the 0.15 seconds of shrinking, so the text, size and place change while the
        // headline can't be seen.
        yield return Wait.Seconds(0.45f);
        (_banner.Label.Key, _banner.Colours, _banner.Label.Size) = ("film_too_weak", Palette.Danger, new TextSize(84, true, true));
        (_headline.Width, _headline.Height, _headline.Rotation) = (560, 136, 5);
        (_headline.Anchor, _headline.Offset) = (new Anchor(0.5f, 0.26f), default);
        _headline.ScaleTo(_at.Scale * 1.15f, 0.3f).With(Ease.Overshoot);
    }

    private IEnumerator C_Victory(SceneObject chest, DunmereAdBuildSnapshot? shown)
    {
        var lid = chest.WorldPosition + new Vector2(0, 2);
        SoundManager.Play(Sounds.ChestOpen);
        Finale.Play(Sounds.WinJingle);
        Flares.Current?.Show(FighterArt.Ring, FlareKind.Ring, lid, 1.6f);
        Falls.Scatter(30, lid);
        // The chest is built at 1.25, so it must come to rest at its own scale and not at 1.
        chest.Punch(1.5f, 0.3f, rest: chest.Scale.X);
        yield return Wait.Seconds(0.1f);
        Hero?.PlayAnimation("Cheer");
        yield return Wait.Seconds(0.7f);
        // Without a build the fight doesn't end the film, and the headline and the display stay.
        if (shown is null) yield break;
        _headline.Active = false;
        Scene!.Find<DunmereAdAdapter>()?.HidePanel(AdFightHud.PanelId);
        Children.Add(new AdEndCard(_at.Format, shown));
    }

    private sealed class Teller(IEnumerator story) : Component
    {
        protected override void OnStart() => StartRoutine(story);
    }
}
