namespace Dunmere;

/// <summary>Gets the strength of an arena's enemies.</summary>
public interface IArenaEnemy
{
    void SetHealthEnemy(int value);
    void SetDamage(int value);
    void SetDamageFrequency(float value);
    void SetDelayBeforeUse(float value);
    void SetXP(int value);
}

/// <summary>A place in the arena for a single enemy; its picture is for whoever builds the scene.</summary>
public sealed class AreanEnemyRavo : Component
{
    public SceneObject? image;

    protected override void OnCreated()
    {
        if (image is not null) image.Active = false;
    }
}

/// <summary>A group of the arena that waits out of sight until the hero comes.</summary>
public sealed class ArenaHiddenEnemy : Component, IArenaEnemy
{
    public SceneObject? imageCollider;

    /// <summary>Where its enemies stand.</summary>
    public List<SceneObject> enemiePositions = [];

    public List<SceneObject> insts = [];
    public int health, damage, score;
    public float damageFrequency, delayBeforeUse;
    public bool active;

    public void SetHealthEnemy(int value) => health = value;
    public void SetDamage(int value) => damage = value;
    public void SetDamageFrequency(float value) => damageFrequency = value;
    public void SetDelayBeforeUse(float value) => delayBeforeUse = value;
    public void SetXP(int value) => score = value;

    /// <summary>Fills the group with enemies of one kind.</summary>
    public void ManualUpdate(Template? template)
    {
        if (template is null) return;
        foreach (var place in enemiePositions)
        {
            var enemy = template.Create();
            (enemy.Position, enemy.Rotation) = (place.Position, place.Rotation);
            Object.Children.Add(enemy);
            insts.Add(enemy);
            place.Active = false;
        }
        foreach (var inst in insts)
        {
            inst.Send<IArenaEnemy>(Arm);
            inst.Get<Enemy>()?.SetArena();
            inst.Active = false;
        }
    }

    private void Arm(IArenaEnemy enemy)
    {
        enemy.SetHealthEnemy(health);
        enemy.SetDamage(damage);
        enemy.SetDamageFrequency(damageFrequency);
        enemy.SetDelayBeforeUse(delayBeforeUse);
        enemy.SetXP(score);
    }

    protected override void OnCreated()
    {
        if (imageCollider is not null) imageCollider.Active = false;
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (active || !other.IsHero()) return;
        active = true;
        foreach (var inst in insts)
        {
            inst.Active = true;
            Entrance.Show(inst.Get<Enemy>());
        }
    }
}
