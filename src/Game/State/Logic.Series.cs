namespace Dunmere;

/// <summary>
/// What the next level costs and what the next upgrade gives. The single-precision arithmetic, with a cut to whole
/// numbers after each step, is part of the game's balance.
/// </summary>
public static partial class Logic
{
    private const float StatGrowth = 1.01f;

    public static int GetNextXPStep(int step, int oldXP) => Grow(step, 3, oldXP);

    /// <summary>The experience that the next level needs; <paramref name="advance"/> moves the series on first.</summary>
    public static int GetNextXP(bool advance)
    {
        if (advance)
        {
            XParrOld = GetNextXPStep(XParrN, XParrOld);
            XParrN++;
        }
        return GetNextXPStep(XParrN, XParrOld);
    }

    public static int GetNextMagic(bool advance)
    {
        if (advance)
        {
            MAgicarrOld = Grow(MagicarrN, 2, MAgicarrOld);
            MagicarrN++;
        }
        return Grow(MagicarrN, 2, MAgicarrOld);
    }

    public static int GetNextMagicPoint(bool advance)
    {
        if (advance)
        {
            MAgicarrOldPoint = Grow(MagicPointarrN, 0.2f, MAgicarrOldPoint);
            MagicPointarrN++;
        }
        return Grow(MagicPointarrN, 0.2f, MAgicarrOldPoint);
    }

    /// <summary>Moves the series on and returns the upgraded health, which the caller stores.</summary>
    public static int GetNextHP()
    {
        if (++HParrN == 1) HP = Grow(HParrN++, StatGrowth, HP);
        return Grow(HParrN, StatGrowth, HP);
    }

    /// <inheritdoc cref="GetNextHP"/>
    public static int GetNextATK()
    {
        if (++ATKarrN == 1) ATK = Grow(ATKarrN++, StatGrowth, ATK);
        return Grow(ATKarrN, StatGrowth, ATK);
    }

    /// <inheritdoc cref="GetNextHP"/>
    public static int GetNextDEF()
    {
        if (++DEFarrN == 1) DEF = Grow(DEFarrN++, StatGrowth, DEF);
        return Grow(DEFarrN, StatGrowth, DEF);
    }

    /// <summary>What the next upgrade of each stat would add; nothing is stored.</summary>
    public static (int HP, int ATK, int DEF) NextStatGains => (NextGain(HParrN, HP), NextGain(ATKarrN, ATK), NextGain(DEFarrN, DEF));

    private static int NextGain(int index, int value) =>
        (index == 0 ? Grow(2, StatGrowth, Grow(1, StatGrowth, value)) : Grow(index + 1, StatGrowth, value)) - value;

    /// <summary>The stat of a hero with n - 1 upgrades since the start; nothing is stored.</summary>
    public static int GetConcreteHP(int n) => Concrete(startHP, n);
    public static int GetConcreteATK(int n) => Concrete(startATK, n);
    public static int GetConcreteDEF(int n) => Concrete(startDEF, n);
    public static int GetConcreteBOW(int n) => Concrete(startBOW, n) * bowCoef;

    private static int Concrete(int start, int n)
    {
        if (n == 1) return start;
        var value = Grow(1, StatGrowth, start);
        for (var i = 2; i <= n; i++) value += (int)(i * StatGrowth);
        return value;
    }

    private static int Grow(int step, float factor, int from) => (int)((float)(step * factor) + from);
}
