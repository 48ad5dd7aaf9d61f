namespace Dunmere;

public static class SkillsMap
{
    /// <summary>A skill of the old kind, whose bonuses went into the hero's stats when it was learned.</summary>
    public sealed class Skills
    {
        public string name = "";
        public string icon = "";
        public int xp;
        public int hp;
        public int atk;
        public int def;
        public int crit;
        public int regen;
        public int leech;
        public int burn;
        public int arrow;
        public int frozen;
        public int invincibles;
        public bool note;
    }
}
