/*
 * Turns the hero's arrival at the exit into a win, with finale music and the win menu.
 */
namespace Dunmere;

/// <summary>The end of the arena.</summary>
public sealed class FinishArena : Component
{
    private bool _arrived, _finished;

    public SoundClip winMusic = Sounds.WinJingle;

    protected override void OnTriggerEnter(Collider other)
    {
        // TryWin is asked last, so only for the hero, and no more once a win was accepted. Without
        // a Universe the win counts.
        if (_arrived || !other.IsHero() || Universe.instance?.TryWin() == false) return;
        _arrived = true;
        Finale.Play(winMusic);
        MenuManager.instance.Alive()?.arenaWinMenu?.Show();
    }

    /// <summary>Leaves for the main scene at once.</summary>
    public void Restart()
    {
        if (_finished) return;
        LevelManager.GoTo(GameScene.Name);
        _finished = true;
    }
}
