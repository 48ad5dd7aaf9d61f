namespace Dunmere;

/// <summary>Sways when somebody has run through it.</summary>
public sealed class Grass : Component
{
    private Animator? _ani;

    protected override void OnStart() => _ani = Get<Animator>();

    protected override void OnTriggerExit(Collider other) => _ani?.SetTrigger("move");
}
