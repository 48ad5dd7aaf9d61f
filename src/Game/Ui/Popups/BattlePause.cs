namespace Dunmere;

/// <summary>
/// Lets everybody in a battle stand still while a dialog is open. It begins a moment after the dialog, and a dialog that
/// was closed before has stopped nobody.
/// </summary>
internal sealed class BattlePause(Component owner)
{
    private const float Delay = 0.2f;

    private readonly List<Character> _frozen = [];

    public void Begin()
    {
        owner.CancelSchedule(nameof(Freeze));
        _frozen.Clear();
        owner.Schedule(nameof(Freeze), Freeze, Delay);
    }

    public void Cancel() => owner.CancelSchedule(nameof(Freeze));

    /// <summary>Goes on, unless another lesson still stops the battle.</summary>
    public void End()
    {
        Cancel();
        if (MenuManager.instance.Alive() is { IsTeachingInBattle: true }) return;
        if (UpgraderMenu.instance.Alive() is { onScene: true } hub)
        {
            hub.ManualUpdate();
            hub.UpdateSlots();
        }
        foreach (var character in _frozen) character.Alive()?.Unfreeze();
        _frozen.Clear();
    }

    private void Freeze()
    {
        if (!owner.IsActiveAndEnabled) return;
        _frozen.AddRange(Scenes.FindAll<Character>());
        foreach (var character in _frozen) character.Freeze();
    }
}
