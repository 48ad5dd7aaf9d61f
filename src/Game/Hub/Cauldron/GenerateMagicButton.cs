using vendrel.localization;

namespace Dunmere;

/// <summary>The cauldron's way to four strong potions without any pots. After each batch it rests, and counts down.</summary>
public sealed class GenerateMagicButton(Button button) : Component
{
    public GenerateMagicPopup? popup;

    public void BT_Click()
    {
        DataManager.instance?.Click();
        // It may be half a second behind.
        TimeUpdate();
        if (!button.Interactable || !AbilityConfigService.IsUtilityConfigReady()) return;
        if ((popup ?? MenuManager.instance.Alive()?.generateMagicPopup) is { } offer) offer.Show();
        else if (GenerateMagicPopup.IsAdsActivationVisible()) DunmereAdActions.Instance?.RequestReward(GenerateMagicPopup.Gift, "MainMenu");
    }

    public void TimeUpdate()
    {
        var left = Logic.GetTimer(GenerateMagicPopup.Gift);
        button.Interactable = left == TimeSpan.Zero && !UpgraderMenu.HasPaidPotions;
        button.Text = left == TimeSpan.Zero ? Localization.Get("cauldron_strong") : DunmereTextFormat.FormatDuration(left);
    }

    protected override void OnCreated()
    {
        button.Click = BT_Click;
        Schedule(nameof(TimeUpdate), TimeUpdate, 0, 0.5f);
    }
}
