using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>
/// Stands at a text of an authored record that is the name of something else, such as a timer. A name that nothing has is told
/// with its field, and the record serves all the same. An empty text names nothing.
/// </summary>
/// <param name="thing">What the name should be that of.</param>
[AttributeUsage(AttributeTargets.Field)]
public abstract class NameOfAttribute(string thing) : Attribute
{
    private static readonly DrawingAttribute Drawing = new();
    private static readonly ConcurrentDictionary<Type, (FieldInfo Field, NameOfAttribute? Names)[]> Fields = [];

    protected abstract bool IsKnown(string name);

    /// <summary>Tells each wrong name in a record that was read from the file, and each picture that does not exist.</summary>
    internal static void Check(string file, object record)
    {
        Look(record, "", null);

        void Look(object? value, string place, NameOfAttribute? names)
        {
            if (value is string name)
            {
                if (names is not null && name.Length > 0 && !names.IsKnown(name)) Tell(place, name, names);
            }
            else if (value is Sprite picture)
            {
                if (picture.Art == ArtLibrary.Missing && !Drawing.IsKnown(picture.Name)) Tell(place, picture.Name, Drawing);
            }
            else if (value is IDictionary table)
            {
                foreach (DictionaryEntry entry in table) Look(entry.Value, $"{place}.{entry.Key}", names);
            }
            else if (value is IList list)
            {
                for (var i = 0; i < list.Count && list[i] is not ValueType; i++) Look(list[i], $"{place}[{i}]", names);
            }
            else if (value is not (null or ValueType))
            {
                foreach (var (field, named) in Fields.GetOrAdd(value.GetType(), FieldsOf))
                    Look(field.GetValue(value), place.Length == 0 ? field.Name : $"{place}.{field.Name}", named);
            }
        }

        void Tell(string place, string name, NameOfAttribute names) =>
            AssetFiles.Report($"{file}: {place} is '{name}', which is no {names.Thing}.");
    }

    private string Thing => thing;

    private static (FieldInfo, NameOfAttribute?)[] FieldsOf(Type record) =>
    [
        .. from field in record.GetFields(BindingFlags.Instance | BindingFlags.Public)
           let names = field.GetCustomAttribute<NameOfAttribute>()
           where field.FieldType != typeof(string) ? !field.FieldType.IsValueType : names is not null
           select (field, names),
    ];
}

/// <summary>The name of a drawing, from a folder in assets/art on.</summary>
public sealed class DrawingAttribute(string folder = "") : NameOfAttribute("drawing")
{
    protected override bool IsKnown(string name) => ArtLibrary.Has(folder + name);
}
