/*
 * Leaves the door open at the start and shuts it when the hero, with a Body, enters the trigger.
 */
namespace Dunmere;

/// <summary>Falls shut behind the hero.</summary>
public class DoorOneWay : Component
{
    public SceneObject? door;

    protected override void OnCreated()
    {
        if (door is not null) door.Active = false;
    }

    protected override void OnTriggerEnter(Collider other)
    {
        // An active door is already shut, so entering again plays no second sound.
        if (door is null or { Active: true } || !other.IsHero() || other.Get<Body>() is null) return;
        door.Active = true;
        SoundManager.Play(Sounds.Door, at: door.WorldPosition);
    }
}

/// <summary>The same in the arena.</summary>
public sealed class DoorOneWayArena : DoorOneWay;
