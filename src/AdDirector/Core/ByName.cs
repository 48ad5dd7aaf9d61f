using System.Reflection;

namespace AdDirector.Core;

/// <summary>Reaches what the tool may not reference. Whatever isn't there is answered with false or none, never with an error.</summary>
public static class ByName
{
    /// <summary>Calls the public operation of that name that takes exactly these arguments.</summary>
    public static bool TryCall(object target, string name, params object[] arguments)
    {
        var method = target.GetType().GetMethod(name, BindingFlags.Public | BindingFlags.Instance, Type.GetTypeArray(arguments));
        method?.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, null);
        return method is not null;
    }

    /// <summary>A public property, else a public field.</summary>
    public static object? Member(object? target, string? name) => target is null || string.IsNullOrWhiteSpace(name) ? null
        : target.GetType().GetProperty(name, BindingFlags.Public | BindingFlags.Instance) is { } property ? property.GetValue(target)
        : target.GetType().GetField(name, BindingFlags.Public | BindingFlags.Instance)?.GetValue(target);

    /// <summary>A field, public or not.</summary>
    public static object? Field(object? target, string name) =>
        target?.GetType().GetField(name, BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance)?.GetValue(target);

    /// <summary>
    /// Calls a public static operation of a type that is named with its assembly: the one that takes exactly these arguments, else the
    /// first that takes them and optional ones. An operation that fails gives none.
    /// </summary>
    public static object? CallStatic(string typeName, string name, params object[] arguments)
    {
        var given = Type.GetTypeArray(arguments);
        var method = (Type.GetType(typeName)?.GetMethods(BindingFlags.Public | BindingFlags.Static) ?? [])
            .Where(candidate => candidate.Name == name && Takes(candidate.GetParameters(), given))
            .OrderBy(candidate => candidate.GetParameters().Length > given.Length)
            .FirstOrDefault();
        try
        {
            return method?.Invoke(null, [.. arguments, .. method.GetParameters().Skip(given.Length).Select(rest => rest.DefaultValue)]);
        }
        catch (TargetInvocationException)
        {
            return null;
        }
    }

    private static bool Takes(ParameterInfo[] parameters, Type[] given) =>
        parameters.Take(given.Length).Select(parameter => parameter.ParameterType).SequenceEqual(given)
        && parameters.Skip(given.Length).All(parameter => parameter.IsOptional);
}
