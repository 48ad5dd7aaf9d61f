namespace Dunmere.Balance;

/// <summary>Counts how often each piece of music has begun with its first bar.</summary>
public sealed class MusicDiary
{
    private const double FirstBarSeconds = 1.5;

    private (PlayingSound Sound, string Passage) _last;

    public Dictionary<string, int> Beginnings { get; } = [];

    /// <summary>To be called in each frame.</summary>
    public void Listen()
    {
        if (SoundManager.Find(MusicAddressableRuntime.SoundId) is not { } sound || _last.Equals((sound, sound.Passage))) return;
        _last = (sound, sound.Passage);
        var from = (SoundBank.Find(sound.Clip!.Name) as MusicScore)?.Passage(sound.Passage)?.From ?? 0;
        if (sound.Seconds - from is < 0 or > FirstBarSeconds) return;
        var piece = $"{sound.Clip} {sound.Passage}";
        Beginnings[piece] = Beginnings.GetValueOrDefault(piece) + 1;
    }
}
