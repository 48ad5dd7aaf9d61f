namespace Dunmere;

/// <summary>How each booster is shown, by the name of its timer.</summary>
public sealed class BoosterUIConfig
{
    public sealed class Entry
    {
        public string timerName = "";
        public Sprite? icon;

        /// <summary>The effect on the icon while the booster is in force.</summary>
        public string activeIconMaterial = "";

        public string descriptionKey = "";
    }

    public Entry?[] entries = [];

    public bool TryGet(string? timerName, out Entry entry)
    {
        var found = Array.Find(entries, e => e is not null && e.timerName == timerName);
        entry = found ?? new Entry();
        return found is not null;
    }
}
