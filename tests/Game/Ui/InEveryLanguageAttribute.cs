using System.Reflection;
using vendrel.localization;
using Xunit.Sdk;

namespace Dunmere.Tests;

/// <summary>A row for each language that is shipped: its code, and then the given values.</summary>
public sealed class InEveryLanguageAttribute(params object[] values) : DataAttribute
{
    public override IEnumerable<object[]> GetData(MethodInfo testMethod) =>
        AssetFiles.Read<LocalizationConfig>("settings/LocalizationConfig.json").GetActiveLanguagesCopy()
            .Select(language => (object[])[language, .. values]);
}
