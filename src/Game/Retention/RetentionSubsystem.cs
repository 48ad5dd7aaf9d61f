namespace Dunmere;

/// <summary>What brings a player back: quests, daily rewards and reminders.</summary>
public sealed class RetentionSubsystem : Subsystem
{
    public override void Reset()
    {
        QuestEventBus.ResetStatics();
        CurrencyQuestEventBridge.Shutdown();
        CrossPromoDataProvider.ResetStatics();
        CrossPromo_BootUp.ResetStatics();
    }

    public override void Install()
    {
        CurrencyQuestEventBridge.Initialize();
        CrossPromoDataProvider.Address = RetentionSettings.Authored().promoCatalogAddress;
        RateMenuContent.DefineScene();
    }

    public override void AddObjects(Scene scene)
    {
        CurrencyQuestEventBridge.TakeBalances();
        // Roots of their own: they go on counting while a battle hides the hub.
        // Whose file can't be read is not there, so that he draws nothing anew and no day passes.
        if (QuestManager.Authored() is { } quests) Add(quests);
        if (DailyRewardTrack.Authored() is { } track) Add(new DailyRewardManager { track = track });
        Add(new RetentionTracker());
        Add(LocalNotificationManager.Authored());

        void Add(Component component) => scene.Add(new SceneObject(component.GetType().Name) { Components = { component } });
    }

    public override void AddObjectsAfterMenus(Scene scene) => scene.Add(PromoViews.BootUp());
}
