/*
 * Creates the sound clips once, when the class is first used, and shares them as static fields.
 * The fields made through Effect also enter a list, which Effects hands out for loading. Reunion
 * is made directly and so stays out of that list. BodySound picks its pairs from these fields, and
 * players such as Finale and InterfaceSound are given a clip.
 */
namespace Dunmere;

/// <summary>
/// Every effect of the game by name, to be played with <see cref="SoundManager.Play"/>. How each one sounds is written in
/// assets/sounds, the music in assets/music.
/// </summary>
public static class Sounds
{
    /// <summary>
    /// Must stay above the clips. Static fields are set in the order of the text, and Effect adds
    /// to this list while they are being set; further down, it would still be null at the first
    /// clip and the class would fail to load.
    /// </summary>
    private static readonly List<SoundClip> AllEffects = [];

    /// <summary>
    /// The name in quotes is what goes to SoundClip; nothing derives it from the field. Renaming a
    /// field is harmless to the sound, while changing the string asks for another one.
    /// </summary>
    public static readonly SoundClip ButtonUp = Effect("button-up");
    public static readonly SoundClip PanelOpen = Effect("panel-open");
    public static readonly SoundClip PanelClose = Effect("panel-close");
    public static readonly SoundClip Refusal = Effect("refusal");
    public static readonly SoundClip Notification = Effect("notification");
    public static readonly SoundClip CurtainClose = Effect("curtain-close");
    public static readonly SoundClip CurtainOpen = Effect("curtain-open");
    public static readonly SoundClip Unlock = Effect("unlock");

    /// <summary>
    /// A new effect needs only a field like these: the call to Effect puts it on the list, in the
    /// order of the fields.
    /// </summary>
    public static readonly SoundClip Coin = Effect("coin");
    public static readonly SoundClip CoinLow = Effect("coin-low");
    public static readonly SoundClip CoinPurse = Effect("coin-purse");
    public static readonly SoundClip CoinsBurst = Effect("coins-burst");
    public static readonly SoundClip Crystal = Effect("crystal");
    public static readonly SoundClip CrystalLow = Effect("crystal-low");
    public static readonly SoundClip Experience = Effect("experience");
    public static readonly SoundClip Reward = Effect("reward");
    public static readonly SoundClip Perk = Effect("perk");
    public static readonly SoundClip Purchase = Effect("purchase");
    public static readonly SoundClip Rebirth = Effect("rebirth");
    public static readonly SoundClip LevelUp = Effect("level-up");
    public static readonly SoundClip StatHealth = Effect("stat-health");
    public static readonly SoundClip StatAttack = Effect("stat-attack");
    public static readonly SoundClip StatDefence = Effect("stat-defence");
    public static readonly SoundClip SkillUp = Effect("skill-up");
    public static readonly SoundClip ItemPop = Effect("item-pop");
    public static readonly SoundClip Spoil = Effect("spoil");
    public static readonly SoundClip ChestOpen = Effect("chest-open");
    public static readonly SoundClip ChestRattle = Effect("chest-rattle");
    public static readonly SoundClip EquipSword = Effect("equip-sword");
    public static readonly SoundClip EquipShield = Effect("equip-shield");
    public static readonly SoundClip EquipArmour = Effect("equip-armour");
    public static readonly SoundClip EquipBow = Effect("equip-bow");
    public static readonly SoundClip Unequip = Effect("unequip");

    public static readonly SoundClip Anvil = Effect("anvil");
    public static readonly SoundClip CraftFree = Effect("craft-free");
    public static readonly SoundClip CraftCoins = Effect("craft-coins");
    public static readonly SoundClip CraftCrystals = Effect("craft-crystals");
    public static readonly SoundClip Brew = Effect("brew");
    public static readonly SoundClip Drink = Effect("drink");

    public static readonly SoundClip SwordSwing = Effect("sword-swing");
    /// <summary>
    /// BodySound.Flesh takes this for its hit and EnemyDeathSmall for its fall, so another sound
    /// here also changes how such bodies are heard.
    /// </summary>
    public static readonly SoundClip SwordHit = Effect("sword-hit");
    public static readonly SoundClip CritHit = Effect("crit-hit");
    /// <summary>
    /// HitMetal and HitWood pair with FallMetal and FallWood in BodySound. Keep the two of a
    /// material in tune with each other.
    /// </summary>
    public static readonly SoundClip HitMetal = Effect("hit-metal");
    public static readonly SoundClip HitWood = Effect("hit-wood");
    public static readonly SoundClip ShieldBlock = Effect("shield-block");
    /// <summary>
    /// The hero's hit in BodySound, where Thud is his fall.
    /// </summary>
    public static readonly SoundClip Hurt = Effect("hurt");
    public static readonly SoundClip EnemyDeathSmall = Effect("enemy-death-small");
    public static readonly SoundClip FallMetal = Effect("fall-metal");
    public static readonly SoundClip FallWood = Effect("fall-wood");
    public static readonly SoundClip EnemyDeathBig = Effect("enemy-death-big");
    public static readonly SoundClip ArrowShot = Effect("arrow-shot");
    public static readonly SoundClip ArrowHit = Effect("arrow-hit");
    public static readonly SoundClip Freeze = Effect("freeze");
    public static readonly SoundClip Unfreeze = Effect("unfreeze");
    public static readonly SoundClip BurnTick = Effect("burn-tick");
    public static readonly SoundClip InvincibleOn = Effect("invincible-on");
    public static readonly SoundClip InvincibleOff = Effect("invincible-off");
    public static readonly SoundClip Revive = Effect("revive");
    public static readonly SoundClip BossRoar = Effect("boss-roar");
    public static readonly SoundClip Rage = Effect("rage");
    public static readonly SoundClip Slam = Effect("slam");
    public static readonly SoundClip Poof = Effect("poof");
    public static readonly SoundClip Heartbeat = Effect("heartbeat");
    public static readonly SoundClip FireBreath = Effect("fire-breath");
    public static readonly SoundClip Thud = Effect("thud");
    public static readonly SoundClip Rustle = Effect("rustle");
    public static readonly SoundClip WinJingle = Effect("win-jingle");
    public static readonly SoundClip DefeatJingle = Effect("defeat-jingle");

    /// <summary>A piece of music that plays once, loaded where it is needed.</summary>
    public static readonly SoundClip Reunion = new("music-reunion");

    /// <summary>
    /// From here the clips go through Effect again, so on the list StepGrass comes straight after
    /// DefeatJingle.
    /// </summary>
    public static readonly SoundClip StepGrass = Effect("step-grass");
    public static readonly SoundClip StepWood = Effect("step-wood");
    public static readonly SoundClip StepStone = Effect("step-stone");
    public static readonly SoundClip Jump = Effect("jump");
    public static readonly SoundClip Land = Effect("land");
    public static readonly SoundClip Splash = Effect("splash");
    public static readonly SoundClip Door = Effect("door");

    /// <summary>Small enough to be loaded at the start.</summary>
    public static IReadOnlyList<SoundClip> Effects => AllEffects;

    /// <summary>
    /// Makes a clip and notes it in AllEffects before returning it. It does not look for
    /// duplicates: the same name twice gives two clips and two entries. Use it only for sounds that
    /// may be loaded at the start, and make longer pieces directly, as Reunion is.
    /// </summary>
    private static SoundClip Effect(string name)
    {
        var clip = new SoundClip(name);
        // Effects returns this very list, not a copy, so a clip added here is seen by whoever
        // holds it.
        AllEffects.Add(clip);
        return clip;
    }
}
