namespace Dunmere;

/// <summary>The end of a stage: who arrives here has won.</summary>
public sealed class Finish : Component
{
    private bool _arrived, _finished;

    /// <summary>The stage as the player counts it, from 1.</summary>
    public int currentItem = 1;

    /// <summary>Stands at the end, open once the stage has been won before.</summary>
    public SpriteRenderer? chest;
    public Sprite? open, closed;

    public SoundClip winMusic = Sounds.WinJingle;

    protected override void OnCreated() => Schedule("Chest", ManualUpdate, 1);

    public void ManualUpdate()
    {
        if (chest is not null) chest.Sprite = Logic.LevelItemAvailable < currentItem ? closed : open;
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (other.IsHero()) Arrive();
    }

    /// <summary>The hero has won. False when he is dead or the battle has ended otherwise.</summary>
    public bool Arrive()
    {
        if (_arrived || Universe.instance?.TryWin() == false) return _arrived;
        _arrived = true;
        Finale.Play(winMusic);
        if (MenuManager.instance.Alive()?.winMenu is not { } screen) return true;
        screen.Show();
        (screen as WinMenu)?.ManualUpdate(currentItem);
        ManualUpdate();
        return true;
    }

    /// <summary>After the first victory over a stage, counted from 1, the next one is open and selected, if it exists.</summary>
    public static void UnlockStageAfter(int number)
    {
        if (Logic.LevelItemAvailable >= number) return;
        Logic.LevelItemAvailable++;
        Logic.LevelItemActive = StageFiles.Clamp(number);
        DataManager.instance?.ResetSupportLootProgressMarkerDisplay();
    }

    /// <summary>Leaves for the main scene at once, with the next stage unlocked.</summary>
    public void Restart()
    {
        if (_finished) return;
        UnlockStageAfter(currentItem);
        LevelManager.GoTo(GameScene.Name);
        _finished = true;
    }
}
