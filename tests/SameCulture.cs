using System.Globalization;
using System.Runtime.CompilerServices;

namespace Engine.Tests;

/// <summary>Tests write numbers and choose a language alike on every machine. One that is about another culture sets it.</summary>
internal static class SameCulture
{
    [ModuleInitializer]
    internal static void Set() =>
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.InvariantCulture;
}
