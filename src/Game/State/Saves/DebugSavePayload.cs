using System.Text.Json;

namespace Dunmere;

/// <summary>A whole state as a tester hands it over: a cloud copy in Base64, a structured capture, or the old save text.</summary>
public static class DebugSavePayload
{
    /// <summary>The entries that it makes of an empty store, or none and the reason. The player's store isn't touched.</summary>
    public static IReadOnlyDictionary<string, Preference>? TryRead(string? payload, out string damage)
    {
        var (players, trial) = (Prefs.Store, new PreferenceStore());
        try
        {
            Use(trial);
            ApplySavePayload(payload ?? "");
            damage = CloudSaveSerializer.FindDamageInStore() is { } key ? $"The document '{key}' is damaged." : "";
        }
        catch (Exception error) when (error is FormatException or JsonException)
        {
            damage = error.Message;
        }
        finally
        {
            Use(players);
        }
        return damage.Length == 0 ? trial.Entries : null;

        static void Use(PreferenceStore store)
        {
            Prefs.Store = store;
            Logic.ResetRuntimeCaches();
        }
    }

    private static void ApplySavePayload(string payload)
    {
        var text = DebugSaveSnapshotService.WithoutMark(payload);
        if (text.Length == 0) throw new FormatException("It holds no save.");
        if (text.StartsWith('{'))
        {
            if (SaveState.FromJson(text) is not { } state || Array.TrueForAll(state.slots, slot => slot is null))
                throw new FormatException("It holds no save slot.");
            state.ApplyToPreferences();
        }
        else if (System.Buffers.Text.Base64.IsValid(text))
        {
            if (!CloudSaveSerializer.TryApply(Convert.FromBase64String(text), verbose: true, out var isApplied, out _) || !isApplied)
                throw new FormatException("It is no cloud copy with a hero in it.");
        }
        else
        {
            Logic.ConvertToData(payload);
        }
    }
}
