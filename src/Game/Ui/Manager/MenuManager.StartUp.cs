/*
 * Runs the start-up as one routine behind the shutter: language, menu music and equipment art are
 * loaded in turn, then a returning player gets the hub and a new one the story or the title
 * screen. Each load goes through LoadContentStep, which repeats attempts and puts the retry choice
 * on the cover. Only when the cover has had time to go does IsFirstInteractiveReady turn true,
 * which other routines can wait for.
 */
using System.Collections;

namespace Dunmere;

/// <summary>From the first frame to the hub.</summary>
public sealed partial class MenuManager
{
    private const float LanguageSeconds = 50, AttemptSeconds = 120;

    /// <summary>The start-up has lifted the cover.</summary>
    public static bool IsFirstInteractiveReady { get; private set; }

    public static void ResetStatics()
    {
        instance = null;
        IsFirstInteractiveReady = false;
    }

    /// <summary>Ends when the interface is usable, or after some foreground seconds.</summary>
    public static IEnumerator WaitForFirstInteractiveReady(float timeout) =>
        ContentLoadPolicy.WaitUntil(static () => IsFirstInteractiveReady, Math.Max(timeout, 0));

    /// <summary>Loads one thing behind the cover, with as many attempts as it takes.</summary>
    /// <param name="stale">True ends the step without its content.</param>
    /// <param name="giveUp">Offered to the player beside another try, where the game can go on without the content.</param>
    public IEnumerator LoadContentStep(Func<IEnumerator?> prepare, Func<bool> ready, Action? discard = null,
        Func<bool>? stale = null, Action? giveUp = null)
    {
        return new ContentLoadFlow()
            .Run(prepare, ready, IsCancelled, Present, seconds => ContentLoadPolicy.Delay(seconds, IsCancelled),
                discard, null, AttemptSeconds);

        // Asked anew each time, so a step also ends when this component is switched off midway.
        // Callers must therefore check for themselves whether the content arrived.
        bool IsCancelled() => !IsActiveAndEnabled || stale?.Invoke() is true;

        void Present(int attempt, Action? retry)
        {
            // A cancelled step must not bring the cover back over whatever has replaced it.
            if (!IsCancelled()) shutter.ShowContentLoading(retry, giveUp);
        }
    }

    private IEnumerator StartUp()
    {
        shutter.ShowContentLoading();
        yield return LoadContentStep(() => DunmereLanguagePresentation.WaitForStartupLanguageReady(LanguageSeconds),
            () => DunmereLanguagePresentation.IsStartupLanguageReady);
        yield return LoadContentStep(MusicAddressableRuntime.PrepareMenu, () => MusicAddressableRuntime.IsMenuReady,
            MusicAddressableRuntime.CancelUnreadyMenu);
        // Comes before the art is loaded, and leaves the presentation alone because the equipped
        // visuals are only prepared in the next step.
        GlamourSystem.TryMigrateLegacyItems(refreshPresentation: false);
        yield return LoadEquipmentArt(EquipmentArtRuntime.PrepareStartup);
        // The step may have been cancelled without its art, so readiness is tested again before
        // the hero is dressed.
        if (IsEquipmentArtReady)
        {
            SyncCountModeBoosterRuntimeStateAfterBattle();
            UpdateCharacterUI();
        }
        RateMenu.ResetTimer();
        yield return DamagedSave.Tell(shutter.Object);
        // True means the first start is over: CompleteFirstStartupComics and StartMenuPlay set it
        // on the way to the hub.
        if (Logic.FirstTime)
        {
            BattleEarnings.Recall();
            upgradeMenu.Show();
            // OnCreated skips this while earnings wait, since they belong to the stage that was
            // played. It has to stay behind Recall and the showing of the hub.
            SelectFarthestStage();
            SyncCountModeBoosterRuntimeStateAfterBattle();
            startMove = true;
        }
        else
        {
            StartNewPlayer();
        }
        ApplySoundSettings();
        RefreshPrestigeButtonAvailability();
        while (_loadLevelRoutine is { IsDone: false }) yield return null;
        shutter.Hide(delay: 0.2f);
        // The 0.2 repeats the delay given to Hide: with a timeToHide of 0.5 the flag is set after
        // 0.7 seconds.
        StartRoutine(MarkFirstInteractive(shutter.timeToHide + 0.2f));
    }

    /// <summary>What every hero begins with.</summary>
    internal static void GiveFirstValues()
    {
        Logic.Level = 1;
        Logic.XParrN = 1;
        Logic.XParrOld = 5;
        Logic.MAgicarrOld = 25;
        Logic.MAgicarrOldPoint = 5;
        (Logic.HP, Logic.DEF, Logic.ATK) = (Logic.startHP, Logic.startDEF, Logic.startATK);
    }

    /// <summary>
    /// With comics, CompleteFirstStartupComics later opens the hub. Without them a battle is loaded
    /// behind the title screen, and StartMenuPlay unloads it again.
    /// </summary>
    private void StartNewPlayer()
    {
        GiveFirstValues();
        if (comicsMenu is not null)
        {
            startMenu.Hide();
            comicsMenu.Show();
        }
        else
        {
            LoadLevel(startMenu: true);
            startMenu.Show();
        }
    }

    private static IEnumerator MarkFirstInteractive(float seconds)
    {
        if (seconds > 0) yield return Wait.RealSeconds(seconds);
        IsFirstInteractiveReady = true;
    }

    private static bool IsEquipmentArtReady =>
        string.IsNullOrEmpty(EquipmentArtRuntime.LastError) && EquipmentArtRuntime.AreEquippedVisualsReady;

    private IEnumerator LoadEquipmentArt(Func<DataManager?, IEnumerator?> load)
    {
        // Set only when a load has run to its end, so visuals that were ready earlier don't end
        // the step before its own load.
        var isReady = false;
        yield return LoadContentStep(Prepare, () => isReady);

        IEnumerator Prepare()
        {
            yield return load(DataManager.instance);
            isReady = IsEquipmentArtReady;
        }
    }

    /// <summary>Lets the sound follow the player's choice: 0 all, 1 no music, 2 silence.</summary>
    public void ApplySoundSettings()
    {
        // A stored value outside 0 to 2 leaves the muting as it is. With 1 only music is muted, as
        // 1 > 0 but not 1 > 1; with 2 all three tracks are.
        if (!SoundManager.Exists || Prefs.GetInt("Music") is not (>= 0 and <= 2 and var music)) return;
        SoundManager.SetMuted(SoundTrack.Music, music > 0);
        SoundManager.SetMuted(SoundTrack.Effects, music > 1);
        SoundManager.SetMuted(SoundTrack.Interface, music > 1);
    }

    public void PlayMenuMusic()
    {
        ApplySoundSettings();
        upgradeMenu.PlayMenuMusic();
    }
}
