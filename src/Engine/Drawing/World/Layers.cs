namespace Engine;

/// <summary>The layers that the engine itself knows. A game may use any numbers between them.</summary>
public static class Layers
{
    public const int Background = -1000;
    public const int Default = 0;
    public const int Foreground = 1000;

    /// <summary>From here on, pictures of the world lie above the interface.</summary>
    public const int Ui = 5000;
}
