using System.Collections;

namespace Dunmere;

/// <summary>
/// How many kills are left to the next skill point. A reward that is ready is shown as soon as nothing else is in the way,
/// and granted only then.
/// </summary>
public sealed class SkillPointKillProgressUI : Component
{
    /// <summary>Long enough to see what has just been done.</summary>
    private const float SettleSeconds = 0.8f;

    private static readonly IconSheet KillIcons = new(null, null, null, null, null, null, null, Icons.Get("kill"));

    private readonly Bar progressSlider = new()
    {
        Name = "KillBar", Anchor = Anchor.LeftCenter, Width = 232, Height = 40, Colour = Palette.Progress,
    };
    private readonly Label progressText = new() { Size = new TextSize(27, IsOutlined: true), Icons = KillIcons, Anchor = Anchor.Center };
    private readonly Image rewardTypeIcon = new() { Height = 60, Anchor = Anchor.RightCenter };

    private string? _shownRules;
    private Routine? _rewardRoutine;
    private MenuPresentationGate.Reservation? _place;
    private float _displayedCount = float.NaN;

    public float fillDuration = 0.4f;

    /// <summary>Real seconds between the last kill's return and its reward.</summary>
    public float rewardDelay = 0.2f;

    /// <summary>The player is in the middle of something that the reward should not break into.</summary>
    public Func<bool>? WaitsWhile { get; init; }

    /// <summary>The reward has its turn, and shows as soon as the player has time for it.</summary>
    public bool IsDue => _rewardRoutine is { IsDone: false } && (_place is { IsActive: true } || WaitsWhile?.Invoke() is not true);

    /// <summary>The reward is about to show: nothing else should call now, to be covered in a moment.</summary>
    public bool IsComing => _rewardRoutine is { IsDone: false } && WaitsWhile?.Invoke() is not true
        && (_place is not { IsActive: true } || MenuPresentationGate.CanPresent(_place));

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
        // Paid to a player who left, and is back because his battle did not load: there is nothing to show any more.
        if (!DataManager.IsSkillPointKillPending()) _rewardRoutine?.Stop();
        if (economy is null || !progressSlider.Active) return;
        if (DataManager.IsSkillPointKillPending()) QueueReward();
        var required = Math.Max(economy.GetSkillPointKillRequired(), 1);
        var count = Math.Clamp(Logic.SkillPointKillCount, 0, required);
        progressSlider.Value = (float)count / required;
        // Kills are counted up; what a reward takes away is gone at once.
        var from = _displayedCount;
        Tween.Cancel(progressText, TweenChannel.Number);
        if (from < count) Tween.Run(progressText, fillDuration, t => ShowCount(from + (count - from) * t, required), TweenChannel.Number);
        else ShowCount(count, required);
        economy.TryGetNextSkillPointKillReward(out var type, out _);
        rewardTypeIcon.Sprite = Icons.Get(type switch
        {
            SkillPointKillRewardType.Crystals => "crystal",
            SkillPointKillRewardType.Coins => "coin",
            _ => "skills",
        });
    }

    private void ShowCount(float count, int required)
    {
        _displayedCount = count;
        progressText.Text =
            $"<sprite=7> {DunmereTextFormat.FormatShare(SingleMath.Round(count), required)}";
    }

    private void QueueReward()
    {
        if (_rewardRoutine is not { IsDone: false }) _rewardRoutine = StartRoutine(RewardAfterDelay());
    }

    private IEnumerator RewardAfterDelay()
    {
        var hasWaited = false;
        for (; WaitsWhile?.Invoke() is true; hasWaited = true) yield return null;
        using var place = _place = MenuPresentationGate.Reserve("skill_point_kill_reward", MenuPresentationGate.Priority.Reward);
        yield return Wait.RealSeconds(hasWaited ? SettleSeconds : rewardDelay);
        // Two free frames in a row: a screen that closes may be opening the next one.
        for (var free = 0; free < 2;)
        {
            free = MenuPresentationGate.CanPresent(place) && WaitsWhile?.Invoke() is not true ? free + 1 : 0;
            if (free < 2) yield return null;
        }
        UpgraderMenu.instance.Alive()?.ShowSkillPointRewardUIExternal();
        DataManager.instance?.ClaimSkillPointKillReward();
    }
}
