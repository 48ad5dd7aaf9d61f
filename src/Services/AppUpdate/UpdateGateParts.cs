using Engine;

namespace vendrel.appupdate;

public interface IAppVersionProvider
{
    bool TryGetCurrentBuildNumber(out int build);
}

public interface IUpdateConfigProvider
{
    bool TryGetConfig(out UpdateGateConfig? config);
}

/// <summary>Shows the prompt; true once it is there.</summary>
public interface IUpdatePromptPresenter
{
    bool Show(UpdatePromptRequest request);
}

public interface IUpdateStoreLinkOpener
{
    bool OpenStore(UpdatePlatform platform, string storeUrl);
}

/// <summary>Tells whether a prompt would disturb right now.</summary>
public interface IUpdatePromptSafetyPolicy
{
    bool CanShowUpdatePrompt();
}

/// <summary>Remembers in Unix seconds until when the prompt for a build is put off.</summary>
public interface IUpdateSnoozeStore
{
    double GetSnoozedUntilSeconds(int latestBuild);
    void SetSnoozedUntilSeconds(int latestBuild, double untilSeconds);
}

public interface IUpdateClock
{
    double NowSeconds { get; }
}

public sealed class NoOpUpdatePromptPresenter : IUpdatePromptPresenter
{
    public bool Show(UpdatePromptRequest request) => false;
}

public sealed class NoOpUpdateStoreLinkOpener : IUpdateStoreLinkOpener
{
    public bool OpenStore(UpdatePlatform platform, string storeUrl) => false;
}

public sealed class AllowUpdatePromptSafetyPolicy : IUpdatePromptSafetyPolicy
{
    public bool CanShowUpdatePrompt() => true;
}

public sealed class StaticUpdateConfigProvider(UpdateGateConfig? config) : IUpdateConfigProvider
{
    public bool TryGetConfig(out UpdateGateConfig? result) => (result = config) is not null;
}

/// <summary>Remembers the last snooze until the app ends.</summary>
public sealed class MemoryUpdateSnoozeStore : IUpdateSnoozeStore
{
    private int _build;
    private double _until;

    public double GetSnoozedUntilSeconds(int latestBuild) => latestBuild == _build ? _until : 0;
    public void SetSnoozedUntilSeconds(int latestBuild, double untilSeconds) => (_build, _until) = (latestBuild, untilSeconds);
}

public sealed class SystemUpdateClock : IUpdateClock
{
    public double NowSeconds => Clock.UnixSeconds;
}
