namespace Engine;

/// <summary>Decides what becomes of the player's character when he dies, and leads to other scenes.</summary>
public static class LevelManager
{
    /// <summary>Lets him die, once. Nobody is brought back here: that is up to whoever listens to his death.</summary>
    public static void PlayerDied(Health health) => health.Kill();

    /// <summary>Leaves everything and loads a scene alone.</summary>
    public static void GoTo(string scene) => Scenes.Load(scene);
}
