namespace Dunmere;

/// <summary>Keeps the place of a social network's kit in the scene, and does nothing else.</summary>
public sealed class FacebookManager : KeptComponent<FacebookManager>
{
    public bool isVerbose;

    public static FacebookManager? instance => Survivor;
}
