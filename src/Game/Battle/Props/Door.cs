namespace Dunmere;

/// <summary>A door that stands there from a stage on, counted from 0.</summary>
public sealed class Door : Component
{
    public int neededItem;
    public SceneObject? door;

    protected override void OnCreated()
    {
        if (door is not null) door.Active = Logic.LevelItemActive >= neededItem;
    }
}

/// <summary>A door that stands there on one stage alone.</summary>
public sealed class DoorOnly : Component
{
    public int neededItem;
    public SceneObject? door;

    protected override void OnCreated()
    {
        if (door is not null) door.Active = Logic.LevelItemActive == neededItem;
    }
}

/// <summary>A door that opens from a stage on.</summary>
public sealed class DoorAni : Component
{
    public int neededItem;
    public Animator? ani;

    protected override void OnCreated() => ani?.SetBool("open", Logic.LevelItemActive >= neededItem);
}
