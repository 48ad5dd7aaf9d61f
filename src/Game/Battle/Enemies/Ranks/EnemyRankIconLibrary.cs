/*
 * Keeps three sprites in a shared instance, built when Instance is first read; its fields stay
 * writable, so a replaced sprite reaches later readers.
 */
namespace Dunmere;

/// <summary>The pictures beside the health bars of special enemies.</summary>
public sealed class EnemyRankIconLibrary
{
    private static EnemyRankIconLibrary? _instance;

    public static EnemyRankIconLibrary Instance => _instance ??= new()
    {
        eliteIcon = new Sprite("elite", Medals.Elite),
        bossIcon = new Sprite("boss", Medals.Boss),
        rebirthRequiredIcon = Icons.Get("rebirth"),
    };

    public Sprite? eliteIcon, bossIcon, rebirthRequiredIcon;
}
