/*
 * Hooks the battle into the program's life cycle: Reset clears static state, DefineAssets declares
 * enemy and arena assets, and Install defines the scenes before the arena's settings file is
 * checked.
 */
namespace Dunmere;

/// <summary>Stages, fighters and the screens of a battle.</summary>
public sealed class BattleSubsystem : Subsystem
{
    public override void Reset()
    {
        EnemiesBalancer.ResetStatics();
        LevelProgressTracker.ResetStatics();
        GameRND.ResetStatics();
        GameMenu.ResetStatics();
    }

    public override void DefineAssets()
    {
        EnemyKinds.DefineAssets();
        ArenaScene.DefineAssets();
    }

    public override void Install()
    {
        BattleScenes.Define();
        ArenaScene.Define();
        ArenaSettings.CheckFile();
    }
}
