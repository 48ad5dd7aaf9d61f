/*
 * Plays the sounds and small movements that answer a change of gear or stats. The equip and remove
 * methods each pass a stat to a shared helper, which plays a sound and calls Blink; the AddFxPower
 * overloads go through Float to a routine that shows the text later. Calls may come before Layout
 * has run, so whatever touches the hub's widgets checks _isLaidOut first, while the sounds play
 * regardless.
 */
using System.Collections;

namespace Dunmere;

/// <summary>How the hub shows that gear and stats have changed.</summary>
public sealed partial class UpgraderMenu
{
    public SoundClip HPSound = Sounds.StatHealth;
    public SoundClip ATKSound = Sounds.StatAttack;
    public SoundClip DEFSound = Sounds.StatDefence;
    public SoundClip LevelUpSound = Sounds.LevelUp;
    public SoundClip ItemSpoilSound = Sounds.Spoil;

    /// <summary>A stat change that floats up after a delay in real seconds.</summary>
    public void AddFxPower(string name, int power, float delay) => Float(effect => effect.Add(name, power), delay);

    public void AddFxPower(string name, float power, bool isPercent, float delay) =>
        Float(effect => effect.Add(name, power, isPercent), delay);

    /// <summary>Lets the display of a stat jump.</summary>
    public void Blink(HeroStat stat)
    {
        if (!_isLaidOut) return;
        // HP, ATK and DEF have a display of their own; any other stat, such as Crit, goes to the
        // extras.
        if (_stats.TryGetValue(stat, out var pill)) pill.Blink();
        else _extras.Blink(stat);
    }

    public void BT_EquipSword() => ShowEquipped(Sounds.EquipSword, HeroStat.ATK);
    public void BT_EquipShield() => ShowEquipped(Sounds.EquipShield, HeroStat.DEF);
    public void BT_EquipArmor() => ShowEquipped(Sounds.EquipArmour, HeroStat.HP);
    public void BT_EquipBow() => ShowEquipped(Sounds.EquipBow, HeroStat.Arrow);

    public void BT_RemoveSword() => ShowRemoved(HeroStat.ATK);
    public void BT_RemoveShield() => ShowRemoved(HeroStat.DEF);
    public void BT_RemoveArmor() => ShowRemoved(HeroStat.HP);
    public void BT_RemoveBow() => ShowRemoved(HeroStat.Arrow);

    public void BT_SpoilItem()
    {
        Play(ItemSpoilSound);
        if (_isLaidOut) _cauldron.Pot.Punch(1.06f, 0.2f);
    }

    private void ShowEquipped(SoundClip sound, HeroStat stat)
    {
        Play(sound);
        Blink(stat);
        // _hero is null until Layout has built the hero's side, so this check must stay.
        if (_isLaidOut) _hero.Punch(1.05f, 0.25f);
    }

    private void ShowRemoved(HeroStat stat)
    {
        Play(Sounds.Unequip);
        Blink(stat);
        Haptics.Play(HapticPulse.Selection);
    }

    private void Float(Action<FxPower> write, float delay)
    {
        // A call that comes while the hub is not laid out or not active is dropped, not kept for
        // later.
        if (_isLaidOut && Object.ActiveInHierarchy) StartRoutine(FloatLater(write, delay));
    }

    private IEnumerator FloatLater(Action<FxPower> write, float delay)
    {
        // With a delay of 0 or less there is no wait, and the effect is shown straight away.
        if (delay > 0) yield return Wait.RealSeconds(delay);
        var effect = new FxPower();
        write(effect);
        _effects.Show(effect);
    }

    private static void Play(SoundClip sound) => DataManager.instance?.PlaySoundUI(sound, 1);
}
