/*
 * Runs one menu stage from an input build to an output build. OnCreated and Play both go through
 * Prepare, which picks the view for the current format, binds its parts, drops the old session and
 * shows the input on the hero. Rewards then come out one at a time through RevealNext. The methods
 * that apply, spoil or wear something change the session's working build and finish in ShowChange,
 * which brings hero, top bar, output and panel into line with it. The view has to be chosen before
 * parts are bound, since binding works on the layout that the view brings.
 */
namespace AdDirector;

/// <summary>Owns the state of a menu stage: applies what its presenters hand it to a working build, and shows the result.</summary>
public sealed partial class DunmereAdMenuStageSetup : Component
{
    public enum MenuSceneType { LootDropEquip, Anvil, Glamour }

    public bool playOnStart = true;
    public MenuSceneType sceneType;
    public DunmereAdBuildSnapshot? inputSnapshot;

    /// <summary>Receives the working build after every change.</summary>
    public DunmereAdBuildSnapshot? outputSnapshot;

    public DunmereAdCombatActor? heroActor;
    public string heroActorId = DunmereAdCombatActor.HeroId;
    public DunmereAdMenuRewardSequence? rewardSequence;
    public DunmereAdMenuFormatView[] formatViews = [];
    public bool debugRewardFx;
    public float revealDelaySeconds = 0.25f;

    /// <summary>Gives way to that of the active view.</summary>
    public AdMenuLayout layout = new();

    private DunmereAdMenuSession? _session;
    private DunmereAdMenuFormatView? _view;
    private Routine? _playing;
    private bool _revealed;

    public DunmereAdBuildSnapshot? InputSnapshot => inputSnapshot;
    public DunmereAdBuildSnapshot? OutputSnapshot => outputSnapshot;
    public MenuSceneType SceneType => sceneType;
    public SceneObject ActiveFormatRoot => _view?.Root ?? layout.canvas ?? Object;

    /// <summary>
    /// Built at first use from the input and only those rewards that suit the scene type, so
    /// indexes count in the filtered list and not in rewardSequence. Setting _session to null makes
    /// the next access start afresh.
    /// </summary>
    private DunmereAdMenuSession Session => _session ??= new(inputSnapshot, rewardSequence?.rewards.Where(Belongs));
    /// <summary>
    /// Calculated anew at each read, so a method that shows a gain has to read it once before the
    /// change and once after.
    /// </summary>
    private DunmereAdStats Stats => DunmereAdBuildSnapshotUtility.CalculateEffectiveStats(Session.WorkingSnapshot);

    /// <summary>Starts over from the input.</summary>
    public void Play()
    {
        // A routine still waiting out its delay would otherwise reveal a reward on top of the one
        // from the new run.
        _playing?.Stop();
        _playing = StartRoutine(C_Play());
    }

    /// <summary>The primary button: applies what is shown, or else shows the next.</summary>
    public void ApplyCurrentReward()
    {
        // With nothing shown, or the shown reward already applied, the press reveals. One press
        // thus takes a reward and the following press brings out the next.
        if (Session is { HasCurrent: true, CurrentApplied: false }) ApplyRewardAt(Session.CurrentIndex);
        else RevealNext();
    }

    public void EquipLoot() => ApplyCurrentReward();

    /// <summary>Applies any reward, and marks no position of the list.</summary>
    public bool ApplyReward(DunmereAdMenuRewardEntry? reward, Widget? statFxParent = null)
    {
        LogFx("ApplyReward begin", reward, statFxParent);
        if (reward is null) return false;
        var before = Stats;
        DunmereAdMenuRewardApplier.Apply(Session.WorkingSnapshot, reward);
        ShowChange();
        LogFx("ApplyReward before EmitStatChangeFx", reward, statFxParent);
        EmitStatChangeFx(before, Stats, reward, statFxParent);
        LogFx("ApplyReward end", reward, statFxParent);
        return true;
    }

    public bool ApplyRewardAt(int index)
    {
        var before = Stats;
        if (!Session.ApplyAt(index)) return false;
        ShowChange();
        EmitStatChangeFx(before, Stats, Session.GetReward(index), null);
        return true;
    }

    public bool SpoilReward(DunmereAdMenuRewardEntry? reward, int magicValue)
    {
        if (!DunmereAdMenuRewardApplier.SpoilEquipment(Session.WorkingSnapshot, reward, magicValue)) return false;
        ShowChange();
        return true;
    }

    /// <summary>Wears a look without unlocking it.</summary>
    public bool EquipGlamourVisual(DunmereAdGlamourSlot slot, string? itemId)
    {
        if (itemId.IsBlank()) return false;
        DunmereAdMenuRewardApplier.Wear(Session.WorkingSnapshot, slot, itemId);
        ShowChange();
        return true;
    }

    public void RemoveRewardAt(int index)
    {
        Session.RemoveAt(index);
        RefreshPanel();
    }

    /// <summary>
    /// Reads the field and not the property, so asking before first use answers false without
    /// building a session.
    /// </summary>
    public bool IsRewardApplied(int index) => _session?.IsApplied(index) == true;
    public IReadOnlyList<DunmereAdMenuRewardEntry> GetConfiguredRewards() => Session.Rewards;
    public DunmereAdBuildSnapshot GetWorkingSnapshot() => Session.WorkingSnapshot;
    public string GetEquippedItemId(DunmereAdEquipmentSlot slot) => GetEquippedItem(slot).itemId ?? "";

    public DunmereAdEquipmentItem GetEquippedItem(DunmereAdEquipmentSlot slot) => slot switch
    {
        DunmereAdEquipmentSlot.Bow => Session.WorkingSnapshot.equipped.bow,
        DunmereAdEquipmentSlot.Shield => Session.WorkingSnapshot.equipped.shieldItem,
        DunmereAdEquipmentSlot.Armor => Session.WorkingSnapshot.equipped.armor,
        _ => Session.WorkingSnapshot.equipped.weapon,
    };

    public void SaveWorkingSnapshotToOutput()
    {
        if (_session is null || outputSnapshot is null) return;
        DunmereAdBuildSnapshotUtility.Copy(_session.WorkingSnapshot, outputSnapshot);
        RefreshPanel();
    }

    protected override void OnCreated() => Prepare();

    protected override void OnStart()
    {
        // The glamour stage starts nothing here, and the anvil runs its presenter's sequence in
        // place of the delayed reveal.
        if (!playOnStart) return;
        if (sceneType == MenuSceneType.Anvil) _view?.anvilPresenter?.PlaySequence();
        else if (sceneType == MenuSceneType.LootDropEquip) Play();
    }

    /// <summary>
    /// Null entries are dropped for each scene type. A stack that is not gear is kept for the loot
    /// stage, for example, but left out at the anvil.
    /// </summary>
    private bool Belongs(DunmereAdMenuRewardEntry? reward) => reward is not null && sceneType switch
    {
        MenuSceneType.Glamour => reward.kind == DunmereAdMenuRewardKind.Glamour,
        MenuSceneType.Anvil => reward.IsGear,
        _ => reward.IsGear || reward.IsStack,
    };

    private IEnumerator C_Play()
    {
        Prepare();
        if (revealDelaySeconds > 0) yield return Wait.Seconds(revealDelaySeconds);
        RevealNext();
    }

    private void Prepare()
    {
        ChooseView();
        FindParts();
        (_session, _revealed) = (null, false);
        // The session has just been cleared, so this access builds a new one from the input, and
        // the hero loses what an earlier run applied.
        DunmereAdBuildSnapshotApplier.Apply(heroActor, Session.WorkingSnapshot);
        RefreshTopBar(blink: false);
        RefreshPanel();
    }

    private void RevealNext()
    {
        // Once true this stays true until Prepare, even when the list has run out and the session
        // returns null.
        _revealed |= Session.RevealNext() is not null;
        RefreshPanel();
    }

    private void ShowChange()
    {
        DunmereAdBuildSnapshotApplier.Apply(heroActor, Session.WorkingSnapshot);
        RefreshTopBar(blink: true);
        DunmereAdBuildSnapshotUtility.Copy(Session.WorkingSnapshot, outputSnapshot);
        RefreshPanel();
    }

    private void ChooseView()
    {
        // The search runs only while the list is empty. Union puts the views under this object
        // ahead of those from the whole scene and drops duplicates; the first in that order is the
        // fallback when no view has the wanted format.
        if (formatViews.Length == 0)
            formatViews = [.. Object.AllInChildren<DunmereAdMenuFormatView>().Union(Object.Scene!.FindAll<DunmereAdMenuFormatView>(true))];
        if (formatViews.Length == 0) return;
        var player = Object.GetInParents<AdSegmentPlayer>() ?? Scenes.Find<AdSegmentPlayer>(includeInactive: true);
        var format = player?.ActiveContext?.format ?? AdLayoutFormat.Portrait9x16;
        _view = Array.Find(formatViews, view => view.format == format) ?? formatViews[0];
        foreach (var view in formatViews)
        {
            view.AutoBind();
            view.Object.Active = view == _view;
        }
        // The view's layout replaces the current one on the next line, so a prefab set there is
        // handed over first or it would be lost.
        _view.layout.statFxPrefab ??= layout.statFxPrefab;
        layout = _view.layout;
    }

    private void FindParts()
    {
        heroActor ??= Scenes.FindAll<DunmereAdCombatActor>(includeInactive: true).FirstOrDefault(actor => actor.actorId == heroActorId);
        layout.canvas ??= Object.First<Canvas>()
            ?? Object.Scene!.Roots.Select(root => root.First<Canvas>()).OfType<Canvas>().FirstOrDefault();
        if (layout.canvas is { } canvas) layout.BindTopBar(canvas.Named("AdMenuCanvas") ?? canvas);
        layout.BindPanel(layout.panelRoot);
        layout.lootDeckPresenter ??= Scenes.Find<DunmereAdLootDeckPresenter>(includeInactive: true);
        if (sceneType != MenuSceneType.Anvil && layout.primaryButton is { } button)
            button.Click = button.Click - EquipLoot + ApplyCurrentReward;
    }
}
