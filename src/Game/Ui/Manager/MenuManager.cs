using System.Collections;

namespace Dunmere;

/// <summary>
/// The root of all screens of the main scene, and the conductor of start-up, battle loading and the way back to the hub.
/// </summary>
public sealed partial class MenuManager : Component
{
    public const string ArenaScene = "Arena";

    private float _playtimeAccumulatorSeconds;
    private bool _playtimePaused, _skipNextPlaytimeDelta;

    public static MenuManager? instance { get; private set; }

    /// <summary>The name of the battle scene that is loaded or being loaded.</summary>
    public string levelName = "Level";

    /// <summary>
    /// A battle may open. <see cref="StartPosition"/> takes this while one does, and a battle that finds it taken stays under its cover.
    /// </summary>
    public bool startMove;

    /// <summary>The hero as the hub shows him.</summary>
    public CharacterRig? characterUI;

    /// <summary>Set by a won battle, read by the hub.</summary>
    public bool goodEvent;

    /// <summary>Coins counted by kills in the arena.</summary>
    public int arenaKillsCoins;

    protected override void OnCreated()
    {
        IsFirstInteractiveReady = false;
        instance = this;
        GlamourSystem.EquipmentChanged += HandleGlamourEquipmentChanged;
        if (Scenes.Find<DevicePerformanceSwitcher>() is null)
            Object.Scene!.Add(new SceneObject(nameof(DevicePerformanceSwitcher)) { Components = { new DevicePerformanceSwitcher() } });
        ResetGuard.End();
        // What the last battle has earned comes from the stage that was played, and is yet to be laid out.
        if (!BattleEarnings.AreWaiting) SelectFarthestStage();
        shutter.Object.Active = true;
        foreach (var screen in new[] { startMenu, comicsMenu, upgradeMenu, gearOfferMenu, bossGlamourChestOfferMenu }) screen?.Hide();
        DataManager.instance?.ResetSupportLootProgressMarkerDisplay();
        RefreshPrestigeButtonAvailability();
        if (Logic.OpenPrestigeAfterReload == 1) StartRoutine(OpenPrestigeAfterReload());
        Scenes.SceneLoaded += HandleSceneLoaded;
        Scenes.SceneUnloaded += HandleSceneUnloaded;
    }

    protected override void OnStart() => StartRoutine(StartUp());

    /// <summary>It is the one to be played next after each load of the scene.</summary>
    private static void SelectFarthestStage() => Logic.LevelItemActive = StageFiles.Clamp(Logic.LevelItemAvailable);

    protected override void OnDestroyed()
    {
        _prestigeAfterReloadReservation?.Dispose();
        _prestigeUnlockTutorialReservation?.Dispose();
        GlamourSystem.EquipmentChanged -= HandleGlamourEquipmentChanged;
        Scenes.SceneLoaded -= HandleSceneLoaded;
        Scenes.SceneUnloaded -= HandleSceneUnloaded;
        EquipmentArtRuntime.ReleaseAll();
        EnemyAddressableRuntime.ReleaseCurrentStage();
        ArenaEnemyAddressableRuntime.Release();
        MusicAddressableRuntime.ReleaseAll();
        SceneArtAddressableRuntime.ReleaseAll();
        if (instance == this) instance = null;
    }

    protected override void OnFrame()
    {
        CountPlaytime(Clock.DeltaTime);
        // Under the cover, an ad or a payment the question would go unseen, and then lie over what comes next.
        if (!Input.WentDown(Key.Escape) || GamblerMenu.IsRolling
            || DunmereAdActions.Instance is { IsBusy: true } || DunmerePurchaseActions.Instance is { IsBusy: true }) return;
        // The question for a rating takes the key for itself.
        if (rateMenu is { onScene: true }) return;
        if (!quitMenu.onScene && !gameMenu.onScene && !shutter.Object.Active) quitMenu.Show();
    }

    protected override void OnPauseChanged(bool paused)
    {
        _playtimePaused = paused;
        _playtimeAccumulatorSeconds = 0;
        _skipNextPlaytimeDelta = true;
    }

    private void CountPlaytime(float seconds)
    {
        if (_playtimePaused) return;
        if (_skipNextPlaytimeDelta)
        {
            _skipNextPlaytimeDelta = false;
            return;
        }
        _playtimeAccumulatorSeconds += Math.Max(seconds, 0);
        if (_playtimeAccumulatorSeconds < 1) return;
        var whole = (int)_playtimeAccumulatorSeconds;
        _playtimeAccumulatorSeconds -= whole;
        Logic.Time += whole;
    }

    /// <summary>Dresses the hero of the hub in what he wears, with the glow of his runes.</summary>
    public void UpdateCharacterUI()
    {
        if (!EquipmentArtRuntime.AreEquippedVisualsReady)
        {
            if (!shutter.Object.Active)
                Log.Error("[EquipmentAddressables] Character visuals requested before equipped groups were preloaded.");
            return;
        }
        characterUI.Alive()?.ManualUpdate();
        Universe.RefreshBoosterEffects();
    }

    private void HandleGlamourEquipmentChanged() => StartRoutine(DressInGlamour());

    private IEnumerator DressInGlamour()
    {
        yield return EquipmentArtRuntime.ReconcileGlamourEquipped();
        if (string.IsNullOrEmpty(EquipmentArtRuntime.LastError)) UpdateCharacterUI();
    }
}
