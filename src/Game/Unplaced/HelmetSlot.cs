/*
 * Builds one cell from one helmet's data. The constructor reads the number out of the name,
 * fetches the helmet, and takes the picture and the bonus text from it. SetUnlocked and
 * SetSelected then show the lock or the star and decide whether the cell can be pressed. A press
 * runs BT_Select, which stores the choice in Logic, passes the helmet's bonuses to HelmetMap and
 * only then lets the menus redraw.
 */
namespace Dunmere;

/// <summary>A cell of a helmet picker. The digits of its name tell its helmet; 0 is the bare head.</summary>
public sealed class HelmetSlot : Card
{
    private readonly Image _locker = new(Icons.Get("lock")) { Height = 56, Active = false };
    private readonly Image _selected = new(Icons.Get("star")) { Height = 40, Anchor = Anchor.TopRight, Active = false };
    private readonly HelmetMap.Helmets _helmet;

    public HelmetSlot(string name) : base(name)
    {
        // Joins all digits of the name, so "a1b2" gives 12; a name without digits makes the parse
        // throw.
        id = int.Parse(string.Concat(name.Where(char.IsAsciiDigit)), CultureInfo.InvariantCulture);
        // Ids count from 1 and the list from 0: id 3 takes helmets[2]. For any id but 0,
        // DataManager has to exist already.
        _helmet = id == 0 ? new() : DataManager.instance!.helmets[id - 1];
        (Picture, HasFoot, Click) = (GetIcon(), id != 0, BT_Select);
        (Label.Icons, Text) = (Icons.Main, DescribeBonuses());
        Children.Add([_locker, _selected]);
    }

    public int id { get; }

    private IEnumerable<(HeroStat Stat, int Value, int Icon)> Bonuses => new (HeroStat Stat, int Value, int Icon)[]
    {
        (HeroStat.HP, _helmet.hp, 1),
        (HeroStat.ATK, _helmet.atk, 2),
        (HeroStat.DEF, _helmet.def, 3),
        (HeroStat.Crit, _helmet.crit, 7),
        (HeroStat.Regen, _helmet.regen, 8),
        (HeroStat.Leech, _helmet.leech, 9),
        (HeroStat.Burn, _helmet.burn, 10),
        (HeroStat.Arrow, _helmet.arrow, 14),
    }.Where(bonus => bonus.Value != 0);

    public Sprite? GetIcon() => id == 0 ? DataManager.instance?.emptyHelmet : IconCollection.Active?.Get(_helmet.icon);

    public void SetUnlocked(bool unlocked)
    {
        _locker.Active = !unlocked;
        // Only ever takes the press away, while SetSelected assigns it outright. Call SetSelected
        // first, or a locked cell that isn't selected can be pressed again.
        Interactable &= unlocked;
    }

    public void SetSelected(bool selected) => (_selected.Active, Interactable) = (selected, !selected);

    public void BT_Select()
    {
        DataManager.instance?.Click();
        // Has to come before the choice is stored, as it asks whether a helmet was worn until now.
        if (id != 0 && (Logic.HelmetActive == 0 || Logic.Helmet.Length == 0)) SocialManager.instance.Alive()?.ReportAchievement("helmet1");
        (Logic.Helmet, Logic.HelmetActive) = (_helmet.icon, id);
        HelmetMap.SetBonuses(_helmet);
        var hub = UpgraderMenu.instance.Alive();
        foreach (var bonus in Bonuses) hub?.Blink(bonus.Stat);
        MenuManager.instance.Alive()?.UpdateCharacterUI();
        hub?.ManualUpdate();
    }

    private string DescribeBonuses()
    {
        var text = "";
        // From the third bonus on, each starts a new line. The first two share one, unless a
        // positive HP has ended it: ATK 5, DEF 3, Crit 2 make two lines, HP 10, ATK 5, DEF 3 make
        // three.
        foreach (var (written, (stat, value, icon)) in Bonuses.Index())
        {
            // The comparison goes by the order of HeroStat, so moving its members changes which
            // bonuses get a plus.
            var hasPlus = stat == HeroStat.Arrow || (stat <= HeroStat.DEF && value > 0);
            var end = stat == HeroStat.Arrow ? " " : stat == HeroStat.HP && value > 0 ? "%\n" : "% ";
            text += $"{(written > 1 ? "\n" : "")}<sprite={icon}>{(hasPlus ? "+" : "")}{DunmereTextFormat.FormatInteger(value)}{end}";
        }
        return text;
    }
}
