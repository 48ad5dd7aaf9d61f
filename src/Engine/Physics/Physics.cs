namespace Engine;

/// <summary>Steps bodies and tells triggers what touches them.</summary>
public static class Physics
{
    internal static void Step(float seconds) { }

    internal static void Reset() { }
}
