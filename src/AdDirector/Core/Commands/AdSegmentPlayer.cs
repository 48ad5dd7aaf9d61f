namespace AdDirector.Core;

/// <summary>Runs a stage's commands one after the other, and knows the context in force there.</summary>
public sealed class AdSegmentPlayer : Component
{
    public Component? adapterBehaviour;
    public AdContextSelector? contextSelector;
    public AdContextUsage contextUsage;
    public AdContext? context;
    public List<AdCommand?> commands = [];
    public bool playOnStart;

    private Routine? _playing;

    /// <summary>What the sequencer imposes on all stages while it runs.</summary>
    public static AdContextSelector? GlobalContextSelector { get; set; }

    public static bool OverrideWithGlobalContextSelector { get; set; }

    public AdContext? ActiveContext
    {
        get
        {
            var selector = (OverrideWithGlobalContextSelector ? GlobalContextSelector : null) ?? contextSelector ?? GlobalContextSelector;
            return selector is not null && selector.TryResolve(contextUsage, out var chosen) ? chosen : context;
        }
    }

    /// <summary>From the first command on, with no actor known. A run that goes on is left where it is.</summary>
    public void Play()
    {
        ApplyCameraSize();
        _playing?.Stop();
        _playing = StartRoutine(C_Play());
    }

    protected override void OnStart()
    {
        ApplyCameraSize();
        if (playOnStart) Play();
    }

    private IEnumerator C_Play()
    {
        var active = ActiveContext;
        var list = active is { commands.Count: > 0 } ? active.commands : commands;
        if (list.Count == 0) yield break;
        if (this.FindAdapter(ref adapterBehaviour) is not { } adapter)
        {
            Log.Error("AdSegmentPlayer requires adapterBehaviour implementing IAdGameAdapter.");
            yield break;
        }
        var playback = new AdPlaybackContext(adapter, active);
        for (var i = 0; i < list.Count; i++)
            if (list[i] is { } command) yield return command.Execute(playback);
    }

    private void ApplyCameraSize()
    {
        if (Camera.Main is { IsMain: true } main && main.Object.Scene == Object.Scene)
        {
            ActiveContext?.ApplySize(main);
            return;
        }
        var own = Object.Scene!.FindAll<Camera>().Where(camera => camera.IsActiveAndEnabled).ToList();
        ActiveContext?.ApplySize(own.FindLast(camera => camera.IsMain) ?? own.FirstOrDefault());
    }
}
