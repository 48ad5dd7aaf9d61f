using System.Collections;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Engine;

/// <summary>
/// Plain records as text: public fields in declared order, enums as numbers. A missing member keeps the record's default,
/// an unknown one is ignored. Empty text and "null" give none; anything malformed throws a <see cref="JsonException"/>.
/// </summary>
public static class Json
{
    private static readonly JsonSerializerOptions Compact = Options(indented: false);
    private static readonly JsonSerializerOptions Indented = Options(indented: true);
    private static readonly JsonSerializerOptions Own = new(Options(indented: false))
    {
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };
    private static readonly JsonSerializerOptions Authored = new(Options(indented: true))
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectNullableAnnotations = true,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { FieldsOnly, NoGaps } },
        Converters = { new JsonStringEnumConverter(), new SpriteName(), new Place(), new FiniteNumber() },
    };

    public static string Write<T>(T record, bool indented = false) =>
        JsonSerializer.Serialize(record, indented ? Indented : Compact);

    public static T? Read<T>(string? text) where T : class =>
        string.IsNullOrWhiteSpace(text) ? null : JsonSerializer.Deserialize<T>(text, Compact);

    /// <summary>Text that people write: comments and the names of enum members are fine, an unknown member is an error.</summary>
    internal static T? ReadAuthored<T>(string text) where T : class
    {
        try
        {
            return string.IsNullOrWhiteSpace(text) ? null : JsonSerializer.Deserialize<T>(text, Authored);
        }
        catch (Gap gap)
        {
            // The reader stands behind the end of the list by now.
            var list = gap.Path!.EndsWith(']') && gap.At is int ? gap.Path[..gap.Path.LastIndexOf('[')] : gap.Path;
            throw new JsonException("It is null.", $"{list}[{gap.At}]", gap.LineNumber, null);
        }
    }

    /// <summary>As <see cref="Read{T}"/>, but damaged text counts as absent, with one warning that names the source.</summary>
    /// <param name="isOwn">Only the game itself writes such texts, so that an unknown member is damage, too.</param>
    public static T? TryRead<T>(string? text, string source, bool isOwn = false) where T : class =>
        TryRead<T>(text, error => Log.Warning($"{source} is damaged and counts as absent: {error}"), isOwn);

    /// <summary>The same for a caller who reports the damage in his own words.</summary>
    public static T? TryRead<T>(string? text, Action<string> damaged, bool isOwn = false) where T : class
    {
        try
        {
            return isOwn && !string.IsNullOrWhiteSpace(text) ? JsonSerializer.Deserialize<T>(text, Own) : Read<T>(text);
        }
        catch (JsonException error)
        {
            damaged(error.Message);
            return null;
        }
    }

    private static JsonSerializerOptions Options(bool indented) => new()
    {
        IncludeFields = true,
        IgnoreReadOnlyProperties = true,
        WriteIndented = indented,
        // The default encoder turns each inner quote into six characters, which bloats documents within documents.
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { FieldsOnly } },
    };

    /// <summary>No list or table of an authored file holds null, so that no reader has to ask. A picture may be left out.</summary>
    private static void NoGaps(JsonTypeInfo type)
    {
        if (type.ElementType is not { IsValueType: false } element || element == typeof(Sprite)) return;
        type.OnDeserialized = static all =>
        {
            var table = all as IDictionary;
            var at = (table?.Values ?? (IEnumerable)all).Cast<object?>().ToList().IndexOf(null);
            if (at >= 0) throw new Gap(table?.Keys.Cast<object>().ElementAt(at) ?? at);
        };
    }

    /// <summary>
    /// Only fields are data; properties are left to the code. Null texts are written as "", and where a document has null
    /// for a text or a list, the record keeps its default.
    /// </summary>
    private static void FieldsOnly(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object) return;
        for (var i = type.Properties.Count - 1; i >= 0; i--)
        {
            var member = type.Properties[i];
            if (member.AttributeProvider is not System.Reflection.FieldInfo)
            {
                type.Properties.RemoveAt(i);
                continue;
            }
            if (!member.PropertyType.IsAssignableTo(typeof(IEnumerable))) continue;
            if (member.Set is { } set) member.Set = (owner, value) => { if (value is not null) set(owner, value); };
            if (member.PropertyType == typeof(string) && member.Get is { } get) member.Get = owner => get(owner) ?? "";
        }
    }

    private sealed class Gap(object at) : JsonException
    {
        public object At => at;
    }
}
