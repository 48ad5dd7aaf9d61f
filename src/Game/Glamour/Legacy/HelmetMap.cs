namespace Dunmere;

/// <summary>The helmets of the time before the collection. Only the one that was worn gave its bonuses.</summary>
public static class HelmetMap
{
    public static bool IsAnyBonusActive =>
        (Logic.HPSkillHelmet, Logic.ATKSkillHelmet, Logic.DEFSkillHelmet, Logic.ArrowHelmet) != (0, 0, 0, 0)
        || (Logic.CritHelmet, Logic.RegenHelmet, Logic.LeechHelmet, Logic.BurnHelmet) != (0, 0, 0, 0);

    public static void SetBonuses(Helmets worn)
    {
        (Logic.HPSkillHelmet, Logic.ATKSkillHelmet, Logic.DEFSkillHelmet, Logic.ArrowHelmet) = (worn.hp, worn.atk, worn.def, worn.arrow);
        (Logic.CritHelmet, Logic.RegenHelmet, Logic.LeechHelmet, Logic.BurnHelmet) = (worn.crit, worn.regen, worn.leech, worn.burn);
    }

    public sealed class Helmets
    {
        public string name = "";

        /// <summary>The sprite id of the helmet.</summary>
        public string icon = "";

        public int hp, atk, def, crit, regen, leech, burn, arrow;
    }
}
