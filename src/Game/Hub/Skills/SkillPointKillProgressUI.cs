using System.Collections;

namespace Dunmere;

/// <summary>
/// How many kills are left to the next skill point. A reward that is ready is shown as soon as nothing else is in the way,
/// and granted only then.
/// </summary>
public sealed class SkillPointKillProgressUI : Component
{
    private static readonly IconSheet KillIcons = new(null, null, null, null, null, null, null, Icons.Get("kill"));

    private readonly Bar progressSlider = new() { Name = "KillBar", Anchor = Anchor.LeftCenter, Width = 214, Height = 40, Colour = Palette.Progress };
    private readonly Label progressText = new() { Size = new TextSize(27, IsOutlined: true), Icons = KillIcons, Anchor = Anchor.Center };
    private readonly Image rewardTypeIcon = new() { Height = 60, Anchor = Anchor.RightCenter };

    private string? _shownRules;
    private Routine? _rewardRoutine;
    private MenuPresentationGate.Reservation? _rewardPresentationReservation;

    /// <summary>Real seconds between the last kill's return and its reward.</summary>
    public float rewardDelay = 0.2f;

    protected override void OnCreated()
    {
        progressSlider.Children.Add(progressText);
        Object.Children.Add(progressSlider);
        Object.Children.Add(rewardTypeIcon);
    }

    protected override void OnEnabled()
    {
        Refresh();
        DataManager.SkillPointKillProgressChanged += Refresh;
        DataManager.SkillPointAdded += Refresh;
        DataManager.SkillPointKillRewardReady += QueueReward;
        DataManager.SkillPointKillRewarded += Refresh;
    }

    protected override void OnDisabled()
    {
        DataManager.SkillPointKillProgressChanged -= Refresh;
        DataManager.SkillPointAdded -= Refresh;
        DataManager.SkillPointKillRewardReady -= QueueReward;
        DataManager.SkillPointKillRewarded -= Refresh;
        _rewardRoutine?.Stop();
    }

    /// <summary>Remote rules may arrive while the bar is shown.</summary>
    protected override void OnFrame()
    {
        if (_shownRules != DunmereRemoteTuning.instance?.skill_point_kill_config_json) Refresh();
    }

    public void Refresh()
    {
        _shownRules = DunmereRemoteTuning.instance?.skill_point_kill_config_json;
        var economy = DataManager.instance;
        progressSlider.Active = rewardTypeIcon.Active = economy?.skillPointKillSettings is not null && !economy.IsSkillPointKillMaxed();
        if (economy is null || !progressSlider.Active) return;
        if (DataManager.IsSkillPointKillPending()) QueueReward();
        var required = Math.Max(economy.GetSkillPointKillRequired(), 1);
        var count = Math.Clamp(Logic.SkillPointKillCount, 0, required);
        progressSlider.Value = (float)count / required;
        progressText.Text = $"<sprite=7> {DunmereTextFormat.FormatInteger(count)}/{DunmereTextFormat.FormatInteger(required)}";
        economy.TryGetNextSkillPointKillReward(out var type, out _);
        rewardTypeIcon.Sprite = Icons.Get(type switch { SkillPointKillRewardType.Crystals => "crystal", SkillPointKillRewardType.Coins => "coin", _ => "skills" });
    }

    private void QueueReward()
    {
        if (_rewardRoutine is { IsDone: false }) return;
        _rewardPresentationReservation?.Dispose();
        _rewardPresentationReservation = MenuPresentationGate.Reserve("skill_point_kill_reward", MenuPresentationGate.Priority.Reward);
        _rewardRoutine = StartRoutine(RewardAfterDelay(_rewardPresentationReservation));
    }

    private IEnumerator RewardAfterDelay(MenuPresentationGate.Reservation place)
    {
        try
        {
            if (rewardDelay > 0) yield return Wait.RealSeconds(rewardDelay);
            // Two free frames in a row: a screen that closes may be opening the next one.
            for (var free = 0; free < 2;)
            {
                free = MenuPresentationGate.CanPresent(place) ? free + 1 : 0;
                if (free < 2) yield return null;
            }
            UpgraderMenu.instance.Alive()?.ShowSkillPointRewardUIExternal();
            DataManager.instance?.ClaimSkillPointKillReward();
        }
        finally
        {
            place.Dispose();
        }
    }
}
