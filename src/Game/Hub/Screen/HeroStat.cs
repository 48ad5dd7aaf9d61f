namespace Dunmere;

/// <summary>A stat that the hub shows and lets blink.</summary>
public enum HeroStat { HP, ATK, DEF, Crit, Regen, Leech, Burn, Arrow }
