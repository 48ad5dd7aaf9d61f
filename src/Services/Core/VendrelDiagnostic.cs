using System.Collections.ObjectModel;

namespace vendrel.core;

public enum VendrelDiagnosticSeverity { Info = 0, Warning = 1, Error = 2 }

/// <summary>Something that a service wants its operator to know. The source is a package's name, such as "remote-config".</summary>
public readonly struct VendrelDiagnostic(
    VendrelDiagnosticSeverity severity, string? message, string? source, IReadOnlyDictionary<string, object>? properties)
{
    public VendrelDiagnosticSeverity Severity { get; } = severity;
    public string Message { get; } = message ?? "";
    public string Source { get; } = source ?? "";
    public IReadOnlyDictionary<string, object> Properties { get; } = properties ?? EmptyVendrelProperties.Value;
}

public static class EmptyVendrelProperties
{
    public static IReadOnlyDictionary<string, object> Value { get; } = ReadOnlyDictionary<string, object>.Empty;
}

public interface IVendrelDiagnosticsSink
{
    void TrackDiagnostic(VendrelDiagnostic diagnostic);
}
