/*
 * Turns an untyped config object into typed looks by asking ByName for each member by its name.
 * ReadDefinitions walks the "items" member, ReadDefinition fills one look from an entry, and the
 * typed getters put a fallback where a member is missing or holds another type. Texts and number
 * formats go through InvokeLocalisationMethod, whose callers use the key or an invariant text when
 * no string comes back.
 */
using SkiaSharp;

namespace AdDirector;

/// <summary>Reads the game's catalogue of looks, its texts and its way with numbers by name. What can't be reached falls back.</summary>
public static class DunmereAdGlamourConfigReader
{
    /// <summary>
    /// Elements drops null entries, and an entry with a blank id is left out, since equipping,
    /// unlocking and the hash draws all go by that id.
    /// </summary>
    public static List<DunmereAdGlamourDefinition> ReadDefinitions(object? config) =>
        [.. Elements(config, "items").Select(ReadDefinition).OfType<DunmereAdGlamourDefinition>().Where(look => !look.id.IsBlank())];

    public static DunmereAdGlamourDefinition? ReadDefinition(object? entry) => entry is null ? null : new()
    {
        id = GetString(entry, "id"),
        displayName = ResolveDisplayName(GetString(entry, "displayNameKey")),
        spriteId = GetString(entry, "spriteId"),
        slot = ParseSlot(GetMemberValue(entry, "slot")),
        rarity = ParseRarity(GetMemberValue(entry, "rarity")),
        tier = Math.Max(GetInt(entry, "tier", 1), 1),
        statId = $"{GetMemberValue(entry, "statId")}",
        statIsPercent = $"{GetMemberValue(entry, "statKind")}".Equals("Percent", StringComparison.OrdinalIgnoreCase),
        icon = GetMemberValue(entry, "icon") as Sprite,
        iconColor = GetColor(entry, "iconColor", SKColors.White),
        levels = [.. Elements(entry, "levels").Select(ReadLevel)],
    };

    public static object? GetMemberValue(object? target, string? name) => ByName.Member(target, name);
    public static string GetString(object? target, string name) => GetMemberValue(target, name) as string ?? "";
    /// <summary>
    /// The cast unboxes and doesn't convert: a float 2 or a long 2 in the member gives the
    /// fallback, not 2.
    /// </summary>
    public static int GetInt(object? target, string name, int fallback) => GetMemberValue(target, name) as int? ?? fallback;
    public static float GetFloat(object? target, string name) => GetMemberValue(target, name) as float? ?? 0;
    public static SKColor GetColor(object? target, string name, SKColor fallback) => GetMemberValue(target, name) as SKColor? ?? fallback;

    /// <summary>
    /// TryParse also accepts numbers, even those without a name, so IsDefined is needed to turn
    /// such a number into the default slot.
    /// </summary>
    public static DunmereAdGlamourSlot ParseSlot(object? value) =>
        Enum.TryParse<DunmereAdGlamourSlot>($"{value}", ignoreCase: true, out var slot) && Enum.IsDefined(slot) ? slot : default;

    /// <summary>
    /// Compares the names exactly: other casing or a bare number gives None, unlike in ParseSlot.
    /// </summary>
    public static DunmereAdRewardRarity ParseRarity(object? value) =>
        Enum.GetValues<DunmereAdRewardRarity>().FirstOrDefault(rarity => $"{rarity}" == $"{value}", DunmereAdRewardRarity.None);

    public static string ResolveDisplayName(string? key) => GetLocalizedValue(key);
    public static string GetLocalizedValue(string? key) => key.IsBlank() ? "" : InvokeLocalisationMethod("GetValue", key) as string ?? key;

    /// <summary>
    /// "GetValue" is mapped to the localization type's Get; other names are called as they stand on
    /// the text format type.
    /// </summary>
    public static object? InvokeLocalisationMethod(string name, params object[] arguments) => name == "GetValue"
        ? ByName.CallStatic(GameNames.Localization, "Get", arguments)
        : ByName.CallStatic(GameNames.TextFormat, name, arguments);

    public static string FormatWholeNumber(int value) =>
        InvokeLocalisationMethod("FormatWholeNumber", value) as string ?? Invariant($"{value}");

    /// <summary>
    /// The fallback takes the value as percent already, without scaling: 12.5 becomes "12.5%" and
    /// 0.126 becomes "0.13%".
    /// </summary>
    public static string FormatPercent(float value) =>
        InvokeLocalisationMethod("FormatPercent", value) as string ?? $"{FormatValue(value)}%";
    public static string FormatValue(float value) => Invariant($"{value:0.##}");

    private static DunmereAdGlamourLevel ReadLevel(object level) =>
        new() { copiesToNext = Math.Max(GetInt(level, "copiesToNext", 1), 1), value = GetFloat(level, "value") };

    private static IEnumerable<object> Elements(object? target, string name) =>
        (GetMemberValue(target, name) as IEnumerable)?.OfType<object>() ?? [];
}
