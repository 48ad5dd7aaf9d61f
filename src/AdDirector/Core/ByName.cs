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
}
