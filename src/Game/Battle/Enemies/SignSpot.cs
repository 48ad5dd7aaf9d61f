using System.Numerics;

namespace Dunmere;

/// <summary>Where a sign beside an enemy is seen: a click on it counts as one on him.</summary>
public sealed class SignSpot : Component
{
    private readonly Collider _area = new() { Size = new Vector2(1.7f), IsTrigger = true, Enabled = false };

    protected override void OnCreated() => Object.Add(_area);

    /// <param name="place">The middle of the sign, relative to the object; none while it isn't shown.</param>
    public void Cover(Vector2? place)
    {
        _area.Offset = place ?? _area.Offset;
        _area.Enabled = place is not null;
    }

    protected override void OnPointerDown() => Object.GetInParents<Enemy>()!.Tap();
}
