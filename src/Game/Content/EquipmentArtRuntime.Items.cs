using System.Collections;

namespace Dunmere;

/// <summary>Who holds the art of gear.</summary>
public enum EquipmentArtScope { Equipped, Menu = 2 }

public static partial class EquipmentArtRuntime
{
    /// <summary>Loads the art of items and holds it for a scope.</summary>
    public static IEnumerator AcquireArtForItems(IEnumerable<LootItemData> items, EquipmentArtScope scope)
    {
        yield break;
    }

    /// <summary>The item can be shown, and worn when its look counts, too.</summary>
    public static bool IsReady(LootItemData item, bool includeVisual) => true;

    /// <summary>Lets a scope hold the look of an item, too, when it is loaded already.</summary>
    public static bool TryRetainPreparedItemVisual(LootItemData item, EquipmentArtScope scope) => true;
}
