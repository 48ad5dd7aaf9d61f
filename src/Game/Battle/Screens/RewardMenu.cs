/*
 * Fills one popup with the reward named by a number, and passes on to the hub when the player
 * closes it. SetPlate takes headline, text and picture from a table and remembers whether the
 * reward is a skill; OnFrame and BT_Close both go by that flag. For a skill, OnFrame puts the
 * opened skills in the picture's place once there are some, and BT_Close may lead on to the skills
 * tab and the tutorial.
 */
using System.Collections;
using vendrel.localization;

namespace Dunmere;

/// <summary>The popup that tells what a booster or a battle has given.</summary>
public sealed class RewardMenu : PopupMenu
{
    private const int SkillPlate = 4;

    /// <summary>
    /// Type 1 is the first row, so a row put in before the skill one moves it away from SkillPlate.
    /// </summary>
    private static readonly (string Booster, string Headline, string Text, string Icon)[] Plates =
    [
        ("doubleDamage", "magicalRune_ATK", "rewarded_2_1", "atk"),
        ("doubleHP", "magicalRune_HP", "rewarded_2_2", "hp"),
        ("getChest", "rewarded_1_3", "rewarded_2_3", "chest"),
        ("getSkill", "rewarded_1_4", "rewarded_2_4", "skills"),
        ("xpBoost", "magicalRune_XP", "rewarded_2_5", "xp"),
        ("", "coins", "", "coins"),
        ("", "crystals", "", "crystal"),
    ];

    private readonly Label _booster = new() { Name = "RewardText" };
    private readonly Showcase _picture = new();
    private readonly OpenedSkills _skills = new() { Anchor = Anchor.Center, Margin = (170, 0, 0, 40) };
    private bool _isSkillReward;

    public RewardMenu() : base("", hasCross: false) => Frame.Panel.BannerColours = Palette.Watch;

    public override void Show()
    {
        if (onScene) return;
        // The place is given back when Show returns, so it covers only the opening.
        using var place = MenuPresentationGate.Reserve("reward_menu", MenuPresentationGate.Priority.Reward);
        base.Show();
    }

    /// <summary>1 double damage, 2 double health, 3 loot, 4 a skill point, 5 more experience, 6 coins, 7 crystals.</summary>
    public void SetPlate(int type)
    {
        SoundManager.Play(Sounds.ChestOpen);
        // Set before the range check: type 0 or 8 still plays the sound and clears the flag, but
        // leaves the earlier texts and picture.
        _isSkillReward = type == SkillPlate;
        if (type < 1 || type > Plates.Length) return;
        var plate = Plates[type - 1];
        Frame.Panel.TitleText = Localization.Get(plate.Headline);
        _skills.Active = _isSkillReward;
        var text = _isSkillReward && DataManager.instance?.ShouldUseOverflowRewards() is false ? "rewarded_pick" : plate.Text;
        _booster.Text = text.Length > 0 ? Localization.Get(text) : "";
        // Coins and crystals have no text, so what holds the label is hidden too. The label must
        // already have a parent here.
        _booster.Parent!.Active = plate.Text.Length > 0;
        BoosterUIConfig.Entry? look = null;
        DataManager.instance?.boosterUIConfig?.TryGet(plate.Booster, out look);
        (_picture.Thing, _picture.ThingMaterial) = (look?.icon ?? Icons.Get(plate.Icon), look?.CreateActiveMaterial());
    }

    protected override void OnFrame()
    {
        // The emptied picture marks the swap as done, so it is not repeated each frame.
        if (!_isSkillReward || !_skills.Any || _picture.Thing is null) return;
        (_picture.Thing, _booster.Text) = (null, Localization.Get("rewarded_skills"));
    }

    public override void BT_Close()
    {
        base.BT_Close();
        var hub = UpgraderMenu.instance.Alive();
        if (_isSkillReward)
        {
            if (ShouldAutoOpenSkillsTabAfterSkillReward) hub?.BT_Tab2(true);
            if (Logic.GetTutorial(0) != 1) MenuManager.instance.Alive()?.tutorialSkillMenu?.Show();
        }
        hub?.ManualUpdate();
        hub?.UpdateSlots();
    }

    /// <summary>
    /// Without tuning, or with its switch off, the tab opens after a skill in any case; with it on,
    /// only while tutorial value 0 is not 1.
    /// </summary>
    private static bool ShouldAutoOpenSkillsTabAfterSkillReward =>
        DunmereRemoteTuning.instance is not { SkillRewardAutoOpenOnlyDuringTutorial: true } || Logic.GetTutorial(0) != 1;

    /// <summary>
    /// It calls Hide and not BT_Close, so the tab, the tutorial and the hub's renewal do not follow
    /// from here.
    /// </summary>
    public IEnumerator C_Hide()
    {
        yield return Wait.Seconds(10);
        Hide();
    }

    protected override Widget Content()
    {
        _picture.WithHero().Children.Add(_skills);
        return new PopupPage(_picture, _booster, new Button("ok", BT_Close) { Name = "RewardOk", Style = ButtonStyle.Pay, Width = 300 });
    }
}
