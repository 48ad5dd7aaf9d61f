namespace Engine;

/// <summary>A motion of a figure: poses that are reached one after the other.</summary>
public sealed class PoseMotion(string name, float length) : Motion(name, length)
{
    public required PoseKey[] Keys { get; init; }

    /// <summary>Hidden parts that it shows, and shown ones that it hides.</summary>
    public string[] Shows { get; init; } = [];
    public string[] Hides { get; init; } = [];

    /// <summary>Seconds in which the figure finds from its end into the next motion.</summary>
    public float Fade { get; init; }
}

/// <summary>A pose, and the way to it.</summary>
public sealed class PoseKey
{
    /// <summary>Seconds from the pose before.</summary>
    public required float Seconds { get; init; }

    public required Func<float, float> Ease { get; init; }

    /// <summary>One for each part of the figure.</summary>
    public required PartPose[] Parts { get; init; }
}
