using System.Text.Json;
using SkiaSharp;

namespace Dunmere;

/// <summary>
/// The downloaded list of the maker's games. Nothing in it is trusted: a member of the wrong kind, an id that is no application id
/// and an image that isn't served by https all count as missing.
/// </summary>
public sealed class PromoCatalog(JsonElement root)
{
    /// <summary>The member at a path as text; a number gives its digits.</summary>
    public string? Text(params ReadOnlySpan<string> path) => Find(path) switch
    {
        { ValueKind: JsonValueKind.Number } number => number.GetRawText(),
        var other => TextOf(other),
    };

    /// <summary>The game ids in the member "games" below a path, with none in the place of what is no text.</summary>
    public List<string?> Games(params ReadOnlySpan<string> path) =>
        Find([.. path, "games"]) is { ValueKind: JsonValueKind.Array } list ? [.. list.EnumerateArray().Select(TextOf)] : [];

    /// <summary>The id under which the store knows a game.</summary>
    public string? StoreId(string game, string device) =>
        Text(game, device, "id") is { Length: > 0 } id && id.All(static c => char.IsAsciiLetterOrDigit(c) || c is '_' or '.') ? id : null;

    /// <summary>Written as RGB, RGBA, RRGGBB or RRGGBBAA.</summary>
    public SKColor? FrameColour(string game, string device)
    {
        var digits = Text(game, device, "frame_color") ?? "";
        if (digits.Length is 3 or 4) digits = string.Concat(digits.Select(static digit => new string(digit, 2)));
        if (digits.Length == 6) digits += "FF";
        return digits.Length == 8 && uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var rgba)
            ? new SKColor(uint.RotateRight(rgba, 8))
            : null;
    }

    /// <summary>Where the images of all games and devices are kept. One that isn't served by https has no place.</summary>
    public Dictionary<(string Game, string Address), string> ImagePaths => field ??= PromoCache.ImagePaths(
        from game in Members(root)
        from device in Members(game.Value)
        from member in Members(device.Value)
        let image = (Game: Readable(() => game.Name), Address: TextOf(member.Value))
        where image.Game is not null && Download.IsHttps(image.Address)
        select (image.Game, image.Address!));

    private static IEnumerable<JsonProperty> Members(JsonElement element) =>
        element.ValueKind == JsonValueKind.Object ? element.EnumerateObject() : [];

    private static string? TextOf(JsonElement member) => member.ValueKind == JsonValueKind.String ? Readable(member.GetString) : null;

    private static string? Readable(Func<string?> text)
    {
        try
        {
            return text();
        }
        catch (InvalidOperationException)
        {
            // Half a surrogate pair is valid JSON, but no text.
            return null;
        }
    }

    private JsonElement Find(ReadOnlySpan<string> path)
    {
        var member = root;
        foreach (var name in path)
            if (member.ValueKind != JsonValueKind.Object || !member.TryGetProperty(name, out member)) return default;
        return member;
    }
}
