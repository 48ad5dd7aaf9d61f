namespace AdDirector;

/// <summary>A part of a fight's display that shows the hero and acts for him. It finds him by itself, also when he comes late.</summary>
public abstract class AdHeroHud : Component
{
    public string heroActorId = DunmereAdCombatActor.HeroId;
    public DunmereAdCombatWorld? combatWorld;
    public DunmereAdHeroRouteBrain? heroBrain;
    public DunmereAdCombatActor? heroActor;

    protected static SceneObject? Named(SceneObject? root, string name) => root?.Name == name ? root : root?.FindDeep(name);

    protected void ResolveReferences()
    {
        combatWorld ??= Scenes.Find<DunmereAdCombatWorld>();
        heroBrain ??= Scenes.Find<DunmereAdHeroRouteBrain>();
        heroActor ??= Scenes.FindAll<DunmereAdCombatActor>().FirstOrDefault(actor => actor.actorId == heroActorId);
    }

    protected bool TryFireArrow(bool right)
    {
        ResolveReferences();
        return heroBrain?.TryFireExtraArrowInDirection(right) ?? false;
    }

    protected bool TryUseInvincible()
    {
        ResolveReferences();
        return combatWorld?.TryUseHeroInvincible() ?? heroActor?.TryUseInvincible() ?? false;
    }
}
