namespace Dunmere;

/// <summary>Says why a click has brought nothing: no ad to show, or a store that doesn't sell.</summary>
public sealed class Excuse() : Notice("help")
{
    private const float ReadingSeconds = 3.5f;

    private static Excuse? _instance;

    public static void Say(string key) => _instance.Alive()?.Tell(key, ReadingSeconds);

    protected override void OnCreated()
    {
        base.OnCreated();
        _instance = this;
    }
}
