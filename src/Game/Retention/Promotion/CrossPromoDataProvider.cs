/*
 * Loads the catalogue of promoted games and hands it to those who ask through Get. The first
 * request starts LoadJSON, and requests that come meanwhile wait in callbacks. LoadJSON tries the
 * cached file while it is fresh and otherwise downloads; either way Parse puts the result in
 * itemData. Then the waiting callbacks are answered, with null if nothing could be had.
 */
using System.Collections;
using System.Text.Json;

namespace Dunmere;

/// <summary>Brings the catalogue of promoted games: once in a run, and from the net at most once a day.</summary>
public static class CrossPromoDataProvider
{
    internal const string FileName = "crosspromo_shared.json";

    private const string Tag = "[CROSSPROMO]", cacheKey = "crosspromo_shared_cache_time";
    private const int FreshSeconds = 86_400, MostBytes = 1 << 20;

    private static readonly List<Action<PromoCatalog?>> callbacks = [];
    /// <summary>
    /// Null until a catalogue has been parsed. Once it is set, Get answers from it without loading
    /// again.
    /// </summary>
    private static PromoCatalog? itemData;
    private static bool isLoading;

    /// <summary>Where the catalogue is served. While it is empty, nothing is requested and nothing promoted.</summary>
    public static string Address { get; set; } = "";

    public static string jsonPath => Path.Combine(Platform.DataFolder, FileName);

    /// <summary>Answers at once when the catalogue is there, else when it has come; with none when it can't be had.</summary>
    public static void Get(Action<PromoCatalog?>? callback)
    {
        if (callback is null) return;
        // With no address the callback gets whatever is there, which may be null, and no load is
        // started.
        if (itemData is not null || Address.Length == 0)
        {
            callback(itemData);
            return;
        }
        callbacks.Add(callback);
        // One load serves all who wait. After a failed one itemData is null and isLoading false,
        // so the next Get tries again.
        if (!isLoading) RoutineRunner.Instance.StartRoutine(LoadJSON());
    }

    public static void ResetStatics()
    {
        callbacks.Clear();
        (itemData, isLoading, Address) = (null, false, "");
    }

    private static IEnumerator LoadJSON()
    {
        isLoading = true;
        var now = Clock.UnixSeconds;
        var path = jsonPath;
        // A stored time that can't be read counts as 0, which makes the cache look too old.
        var cachedAt = long.TryParse(Prefs.GetString(cacheKey, "0"), CultureInfo.InvariantCulture, out var stored) ? stored : 0;
        // An age below zero means the clock was set back, and the cache is not used: stored at
        // 1000 and read at 900 gives -100. An age of exactly 86,400 seconds is still fresh.
        if (now - cachedAt is >= 0 and <= FreshSeconds && File.Exists(path))
        {
            var read = new Job<string>(() => File.ReadAllText(path));
            yield return read;
            if (Worked(read, "Failed to read cache: ", "Cache read access denied: ")) yield return Parse(read.Result!, "cache");
        }
        // Reached with null when the cache was stale, missing, unreadable or gave no catalogue, so
        // a broken cache file leads to a download.
        if (itemData is null) yield return Fetch(path, now);

        isLoading = false;
        // The list is copied and emptied and the loading flag lowered before the calls, so a
        // callback may call Get again without changing the list being walked.
        var waiting = callbacks.ToArray();
        callbacks.Clear();
        foreach (var callback in waiting)
            try
            {
                // Each callback has its own try, so one that throws doesn't keep the others from
                // their answer.
                callback(itemData);
            }
            catch (Exception error)
            {
                Log.Warning($"{Tag} Callback failed: {error.Message}");
            }
    }

    private static IEnumerator Fetch(string path, long now)
    {
        var download = Download.Start(Address, MostBytes);
        yield return download;
        if (download.Error is not null) Log.Warning($"{Tag} Failed to load JSON: {download.Error}");
        var text = download.Text;
        yield return Parse(text, "download");
        // Text that gave no catalogue is not written, so it can't replace the cached file.
        if (itemData is null) yield break;
        var write = PromoCache.WriteCatalog(path, download.Bytes!, itemData);
        yield return write;
        // The time is stored only once the file is written, so a failed write doesn't make an
        // older file look fresh. It is the time the load began.
        if (Worked(write, "Failed to write cache: ", "Cache write access denied: "))
            Prefs.SetString(cacheKey, now.ToString(CultureInfo.InvariantCulture));
    }

    private static IEnumerator Parse(string text, string source)
    {
        // Empty text ends here without a warning and leaves itemData as it was.
        if (text.Length == 0) yield break;
        var parse = new Job<PromoCatalog>(() => new PromoCatalog(JsonElement.Parse(text)));
        yield return parse;
        if (parse.Error is { } error) Log.Warning($"{Tag} Failed to parse {source} JSON: {error.Message}");
        itemData = parse.Result;
    }

    private static bool Worked<T>(Job<T> job, string failed, string denied) => PromoCache.Worked(job, Tag, failed, denied);
}
