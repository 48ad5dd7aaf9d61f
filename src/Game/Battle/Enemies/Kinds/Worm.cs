using System.Numerics;

namespace Dunmere;

/// <summary>Travels below the sand, where nothing hurts it, and comes up to bite. Ice keeps it above.</summary>
public static class Worm
{
    public static EnemyKind Kind { get; } = new("worm")
    {
        Size = new Vector2(2, 3.8f),
        Speed = 4,
        Medal = new Portrait(0xFF8A2B, Middle: new(214, 206), Across: 300, "jaw", "head", "face"),
        Mind = () => Minds.Burrower(sight: 13, reach: 2),
        Arms = () => [Arms.Blade(reach: 4.2f, height: 3.4f, new MeleeWeapon())],
        Finish = worm => worm.Get<FighterHealth>()!.Died += () => LeaveHeap(worm),
    };

    /// <summary>The last blow strikes it out of its heap, which stays where it is.</summary>
    private static void LeaveHeap(SceneObject worm)
    {
        var heap = new CharacterRig(Kind.Rig);
        worm.Parent?.Children.Add(new SceneObject("Heap")
        {
            Position = worm.Position,
            Scale = worm.Scale * worm.Get<Character>()!.Model!.Scale,
            Components = { heap },
        });
        heap.Animator.Play("Heap");
    }
}
