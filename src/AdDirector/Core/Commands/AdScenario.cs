namespace AdDirector.Core;

/// <summary>An author's way to group segments. No player reads it.</summary>
public sealed class AdScenario
{
    public string? scenarioId;
    public AdContext? context;
    public List<AdSegment> segments = [];
}

/// <summary>An author's way to group commands.</summary>
public sealed class AdSegment
{
    public string? presetId;
    public List<AdCommand?> commands = [];
}
