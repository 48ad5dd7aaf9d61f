/*
 * Shows the hero on a podium and celebrates a change of outfit. On each refresh the stand reads
 * the setup's working build, reduces it to five item ids and compares them with those of the
 * refresh before. A difference starts Cheer, which plays animation, sparks and sound together.
 */
using Dunmere;

namespace AdDirector;

/// <summary>The hero on his podium. He cheers at everything new that he is given to wear.</summary>
internal sealed class AdHeroStand : Widget
{
    private const float CheerSeconds = 0.6f;

    private readonly CharacterRig _rig = new("hero");
    private readonly Particles _sparks = AdMenuCatalog.Fountain("spark");
    private readonly Figure _figure;
    private readonly DunmereAdMenuStageSetup _setup;
    /// <summary>
    /// Null until the first refresh, so the outfit the hero arrives in is stored without a cheer.
    /// </summary>
    private (string?, string?, string?, string?, string?)? _worn;

    public AdHeroStand(DunmereAdMenuStageSetup setup)
    {
        (_setup, Width, Height, Anchor) = (setup, 384, 440, Anchor.Center);
        _sparks.PlaysOnEnable = false;
        var hero = new SceneObject("Hero") { Components = { _rig, new DunmereAdCombatActor { actorId = DunmereAdCombatActor.HeroId } } };
        _figure = new Figure(hero) { Zoom = 1.25f, Anchor = Anchor.Stretch, Offset = new Vector2(8, 10) };
        Children.Add(new Podium { Anchor = Anchor.Stretch });
        Children.Add(new Figure(new SceneObject("Sparks") { Components = { _sparks } }) { Width = 0, Height = 0 });
        Children.Add(_figure);
    }

    protected override void OnRefresh()
    {
        var build = _setup.GetWorkingSnapshot();
        var (gear, looks) = (build.equipped, build.heroVisual);
        // Tuples compare by value, so one changed id is enough, while a refresh that changes only
        // stats or currency stays quiet.
        var worn = (gear.WeaponItemId, gear.ArmorItemId, gear.ShieldItemId, looks.helmetId, looks.capeId);
        if (_worn is { } before && before != worn) Cheer();
        _worn = worn;
    }

    private void Cheer()
    {
        _rig.Animator.Play("Cheer");
        // The tween moves nothing and serves as a timer: after 0.6 seconds it releases the
        // animation started above.
        Tween.Run(this, CheerSeconds, static _ => { }, TweenChannel.Number).Then(() => _rig.Animator.Release("Cheer"));
        _figure.Punch(1.1f, 0.25f);
        _sparks.Play();
        SoundManager.Play(Sounds.Perk);
    }
}
