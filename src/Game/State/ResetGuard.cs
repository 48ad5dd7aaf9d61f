namespace Dunmere;

/// <summary>
/// True from the moment at which another state was put into the store until the main scene is built anew from it. What the
/// old scene still holds of boards, gear, potions and looks is not written then.
/// </summary>
public static class ResetGuard
{
    public static bool IsResetting { get; set; }
}
