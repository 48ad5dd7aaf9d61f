using System.Collections;

namespace Dunmere;

/// <summary>The pages of the hub, and the ways from it to other screens.</summary>
public sealed partial class UpgraderMenu
{
    public void BT_Tab1(bool mute) => OpenTab(LootTab, mute);
    public void BT_Tab2(bool mute) => OpenTab(SkillTab, mute);
    public void BT_Tab3(bool mute) => OpenTab(BoosterTab, mute);
    public void BT_Tab4(bool mute) => OpenTab(StageTab, mute);

    /// <summary>Not a page: the glamour hall, once the player has found it.</summary>
    public void BT_Tab5(bool mute)
    {
        if (!Logic.FoundComode) return;
        if (!mute) DataManager.instance?.Click();
        MenuManager.instance.Alive()?.glamourHallMenu?.Show();
    }

    /// <summary>Fades the hub out, and hides it then.</summary>
    public void Close()
    {
        if (Object is Widget screen) screen.FadeTo(0).Then(A_Hide);
    }

    public void A_Hide()
    {
        Hide();
        if (Object is Widget screen) screen.Opacity = 1;
    }

    public void BT_Settings()
    {
        DataManager.instance?.Click();
        MenuManager.instance.Alive()?.settingsMenu?.Show();
    }

    public void BT_RigthSideMenu()
    {
        DataManager.instance?.Click();
        MenuManager.instance.Alive()?.rightSideMenu?.Show();
    }

    public void BT_SkillButton()
    {
        DataManager.instance?.Click();
        ManualUpdate();
    }

    public void BT_CoinsShop() => OpenShop(CurrencyShopTarget.Coins);
    public void BT_CrystalShop() => OpenShop(CurrencyShopTarget.Crystals);

    public void PlayMenuMusic()
    {
        MusicAddressableRuntime.Play(MusicTrackId.Menu, passage: "");
        MusicAddressableRuntime.Rehearse(MenuManager.ResolveCampaignSceneName(Logic.LevelItemActive));
    }

    public void StopMusic() => MusicAddressableRuntime.StopPlayback();

    /// <summary>Deletes everything that the player has, purchases and language included, and starts anew.</summary>
    public void BT_ResetProgress()
    {
        DataManager.instance?.Click();
        StartRoutine(ResetProgress());

        static IEnumerator ResetProgress()
        {
            yield return Wait.PhysicsStep;
            ResetGuard.IsResetting = true;
            Prefs.DeleteAll();
            Scenes.Load(GameScene.Name);
        }
    }

    /// <summary>The tab of a screen that must be found first. Until its time comes it wears a padlock.</summary>
    private static Tab TabToFind(string key, string icon, FeatureUnlockPresentationId feature, Func<bool> isFound, Action open,
        Widget note)
    {
        var padlock = new Padlock(feature) { Height = 36, Anchor = Anchor.TopCenter, Margin = (52, 24, 0, 0) };
        (note.Anchor, note.Margin) = (Anchor.TopCenter, (104, 4, 0, 0));
        return new Tab(key, Icons.Get(icon))
        {
            IsAction = true,
            Click = () =>
            {
                if (isFound()) open();
                else padlock.Answer();
            },
            Children = { padlock, note },
        };
    }

    private static void OpenShop(CurrencyShopTarget target)
    {
        DataManager.instance?.Click();
        OfferDecisionService.OpenCurrencyShopWithOffer(target, CurrencyOfferContext.Generic);
    }

    private void OpenTab(Tab tab, bool mute)
    {
        if (!mute) DataManager.instance?.Click();
        if (_isLaidOut) _tabs.Select(tab);
    }
}
