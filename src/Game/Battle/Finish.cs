namespace Dunmere;

/// <summary>The end of a stage: who arrives here has won.</summary>
public sealed partial class Finish : Component
{
    private bool _arrived;

    /// <summary>The stage as the player counts it, from 1.</summary>
    public int currentItem = 1;

    public SoundClip winMusic = Sounds.WinJingle;

    protected override void OnTriggerEnter(Collider other)
    {
        if (_arrived || !other.IsHero() || Universe.instance?.TryWin() == false) return;
        _arrived = true;
        SoundManager.Play(winMusic);
        MenuManager.instance.Alive()?.winMenu?.Show();
    }
}
