using System.Diagnostics.CodeAnalysis;

namespace Dunmere;

/// <summary>The art of gear that is loaded while something shows it.</summary>
public static partial class EquipmentArtRuntime
{
    /// <summary>Whether the icon of an art id has to be loaded before it can be shown.</summary>
    public static bool RequiresAddressableIcon(string exactId) => false;

    /// <summary>The art id of a gear type's icon, or none.</summary>
    public static string? ResolveExactId(int gearType, int iconIndex) => null;

    /// <summary>An icon that is loaded already.</summary>
    public static bool TryGetIcon(string? exactId, [NotNullWhen(true)] out Sprite? icon)
    {
        icon = null;
        return false;
    }
}
