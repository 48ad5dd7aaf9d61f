namespace AdDirector.Core;

/// <summary>Where each stage lies in a captured video.</summary>
public sealed class AdCaptureTimeline
{
    public AdCaptureChapter[] chapters = [];
}

public sealed class AdCaptureChapter
{
    public string? label;
    public string? scenePath;
    public string? kind;
    public float startSeconds;
    public float endSeconds;
}
