namespace Dunmere.Tests.Battle;

/// <summary>A game in which battles can be played: enemies and stages are there, and a new hero.</summary>
public abstract class BattleTest : GameTest
{
    protected BattleTest()
    {
        EnemyKinds.DefineAssets();
        MusicAddressableCatalog.DefineAssets();
        BattleScenes.Define();
        (Logic.HP, Logic.DEF, Logic.ATK, Logic.Level) = (25, 6, 8, 1);
    }
}
