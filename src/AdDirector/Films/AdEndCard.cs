/*
 * Builds the whole card in its constructor: the format chooses places and sizes, the build is
 * applied to the hero's actor, and Arriving wraps hero, name and button so that they grow in one
 * after the other. The celebration fills the card and begins without such a wait. A format that is
 * neither landscape nor square gets the last layout.
 */
using Dunmere;

namespace AdDirector;

/// <summary>The last picture of a video: the hero as he has become, the game's name and the invitation.</summary>
internal sealed class AdEndCard : Widget
{
    public AdEndCard(AdLayoutFormat format, DunmereAdBuildSnapshot build) : base("EndCard")
    {
        // Places are units of the interface from the middle of the picture.
        var (heroAt, heroZoom, nameAt, playAt, scale) = format switch
        {
            AdLayoutFormat.Landscape16x9 => (new Vector2(-440, 400), 1.85f, new Vector2(440, -150), new Vector2(440, 230), 0.86f),
            AdLayoutFormat.Square1x1 => (new Vector2(0, 430), 1.85f, new Vector2(0, -490), new Vector2(0, 560), 1f),
            _ => (new Vector2(40, 600), 2.7f, new Vector2(0, -850), new Vector2(0, 880), 1.15f),
        };
        var (rig, actor) = (new CharacterRig("hero"), new DunmereAdCombatActor());
        var hero = new SceneObject("Hero") { Components = { rig, actor } };
        DunmereAdBuildSnapshotApplier.Apply(actor, build);
        // A margin on one side moves the middle by half of it. Twice the hero's X therefore puts
        // the middle at the hero: -880 for his -440 in landscape.
        var sun = new Celebration { Anchor = Anchor.Stretch, Margin = (2 * heroAt.X, 0, 0, 0) };
        var play = new Button("film_play")
        {
            Style = ButtonStyle.Go, Size = TextSize.Play, Width = 760, Height = 190, Anchor = Anchor.Center,
        };
        var name = new Column
        {
            Gap = -30, Anchor = Anchor.Center,
            Children =
            {
                new Label { Text = "Dunmere", Look = TextLook.Crit with { Size = new TextSize(210, true, true) } },
                new Label("film_motto") { Size = new TextSize(72, true) },
            },
        };
        Anchor = Anchor.Stretch;
        Children.Add(
        [
            sun,
            Arriving(new Figure(hero) { Zoom = heroZoom, Width = 0, Height = 0, Anchor = Anchor.Center }, heroAt, 1, after: 0.1f),
            Arriving(name, nameAt, scale, after: 0.3f),
            Arriving(play, playAt, scale, after: 0.7f),
        ]);
        sun.Begin();
        play.Breathe(1.06f, 0.8f);
        // The empty tween serves as a delay: the cheer begins at 0.2 seconds, while the hero is
        // still growing until 0.45.
        Tween.Run(this, 0.2f, static _ => { }).Then(() => rig.Animator.Play("Cheer"));
    }

    private static Widget Arriving(Widget content, Vector2 at, float scale, float after)
    {
        // Scale zero hides the content until its turn. The wrapper carries the place and the
        // arrival, so the content's own scale stays untouched.
        var place = new Widget { Width = 1400, Height = 400, Anchor = Anchor.Center, Offset = at, Scale = default, Children = { content } };
        // With these delays the hero grows from 0.1 to 0.45 seconds, the name from 0.3 to 0.65 and
        // the button from 0.7 to 1.05.
        place.ScaleTo(scale, 0.35f).With(Ease.Overshoot).After(after);
        return place;
    }
}
