namespace AdDirector.Core;

/// <summary>Makes a control known by an id, so that a tap on it can be recorded, and shown and done again later.</summary>
public sealed class AdRecordableAction : Component, IPressListener
{
    /// <summary>The object's name when blank.</summary>
    public string? actionId;

    public Pressable? button;
    public SceneObject? visualAnchor;
    public bool recordPointerClick = true;
    public bool recordMouseDown;

    /// <summary>Whether a click will do anything, where more than the button decides. Asked when the pointer goes down.</summary>
    public Func<bool>? takesPress;

    /// <summary>Whether the last tap has done anything, where only that tells. The others here have heard it by then.</summary>
    public Func<bool>? hasTakenTap;

    public bool showTapFeedbackOnReplay = true;
    public float replayPressSeconds = 0.08f;
    public float replayDelayAfterFeedback = 0.05f;
    public bool sendReplayMessage;

    /// <summary>The name of a public operation of the components beside this one.</summary>
    public string? replayMessage = "ReplayRecordedAdAction";

    public Action? onReplay;

    private Routine? _replay;

    /// <summary>Asked when the pointer goes down: at the click, the button may have switched itself off already.</summary>
    private bool _isMeant;

    public string? ActionId => actionId;
    public bool IsReplaying => _replay is { IsDone: false };

    public bool CanReplay
    {
        get
        {
            FillDefaults();
            return Object.ActiveInHierarchy && (button is null || IsPressable(button));
        }
    }

    public void StartReplay()
    {
        _replay?.Stop();
        _replay = StartRoutine(C_Replay());
    }

    void IPressListener.OnPointerDown(PointerEvent e) =>
        _isMeant = e.Button == PointerButton.Left && CanReplay && takesPress?.Invoke() is not false;

    void IPressListener.OnPointerClick(PointerEvent e) => Record(recordPointerClick && _isMeant);

    protected override void OnPointerDown() => Record(recordMouseDown);
    protected override void OnCreated() => FillDefaults();
    protected override void OnDisabled() => _replay?.Stop();

    private static bool IsPressable(Pressable button) => button.ActiveInHierarchy && button.CanInteract;

    private void Record(bool isWanted)
    {
        if (isWanted && !AdSequencePlayer.IsReplaying && hasTakenTap?.Invoke() is not false) AdSequencePlayer.RecordAction(actionId);
    }

    private void FillDefaults()
    {
        if (string.IsNullOrWhiteSpace(actionId)) actionId = Object.Name;
        button ??= Object as Pressable;
        visualAnchor ??= Object;
    }

    private IEnumerator C_Replay()
    {
        FillDefaults();
        if (showTapFeedbackOnReplay)
        {
            ShowTap();
            yield return AdWaitCommand.For(replayDelayAfterFeedback);
        }
        if (button is not null)
        {
            yield return C_Press(button);
            yield break;
        }
        if (sendReplayMessage && !string.IsNullOrWhiteSpace(replayMessage))
            Object.Send<Component>(receiver => ByName.TryCall(receiver, replayMessage));
        onReplay?.Invoke();
    }

    private IEnumerator C_Press(Pressable pressed)
    {
        if (!IsPressable(pressed)) yield break;
        // A replay that is stopped meanwhile lets go of the button without a click.
        using var press = new SimulatedPress(pressed, AdScreen.ToEnginePixel(ScreenPosition()));
        yield return AdWaitCommand.For(replayPressSeconds);
        press.Click();
    }

    private void ShowTap()
    {
        AdTapFeedbackSettings.TryGetVfxId(AdTapFeedbackStyle.Hand, out var hand);
        var scale = Math.Max(AdSequencePlayer.ActiveContextForRecording?.tapFeedback?.scale ?? 1, 0.01f);
        Scenes.Find<IAdScreenFeedbackAdapter>(includeInactive: true)?.PlayScreenFeedback(hand, ScreenPosition(), scale);
    }

    private Vector2 ScreenPosition() => AdScreen.PointOf(visualAnchor ?? Object) ?? default;
}
