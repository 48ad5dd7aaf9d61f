namespace Engine;

public static partial class SoundManager
{
    /// <summary>The second at which each tune was left, by its name and its passage.</summary>
    private static readonly Dictionary<(string Tune, string Passage), double> Bookmarks = [];

    /// <summary>Has tunes rendered that will be played soon, in their order, where that has never been done. Nobody waits for it.</summary>
    public static void Rehearse(IEnumerable<string> tunes)
    {
        if (!IsAudible) return;
        var recipes = tunes.Select(SoundBank.Find).ToArray();
        Task.Run(() =>
        {
            foreach (var recipe in recipes) SoundCache.Prepare(recipe);
        });
    }

    internal static void Bookmark(Voice voice)
    {
        if (voice is { Passage: { } passage, Clip: { } clip }) Bookmarks[(clip.Name, passage)] = voice.Seconds;
    }

    internal static void KeepTo(Voice voice, string passage)
    {
        if (voice.Passage == passage || voice.Clip?.Recipe is not MusicScore score) return;
        lock (Gate)
        {
            Bookmark(voice);
            double? left = Bookmarks.TryGetValue((score.Name, passage), out var seconds) ? seconds : null;
            var (bounds, from) = (score.Passage(passage), score.GoOn(passage, left));
            voice.KeepTo(passage, bounds, from);
            // In the middle of a tune it would fall into the room.
            if (bounds is null && from > 0) voice.FadeIn(0.8f);
        }
    }
}
