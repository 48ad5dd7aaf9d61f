/*
 * Defines what an analytics adapter must offer and how one is made. An adapter enters a factory
 * under its kind in AnalyticsProviderRegistry; TryCreate later runs that factory, and the new
 * provider gets its settings through Initialize. The registry is static, so its entries are shared
 * by the whole process.
 */
using System.Diagnostics.CodeAnalysis;
using vendrel.core;

namespace vendrel.analytics;

/// <summary>
/// No kind has the value 0, so a default value names no provider.
/// </summary>
public enum AnalyticsProviderKind { Firebase = 1, ByteBrew = 2 }

/// <summary>Delivers records to one service outside.</summary>
public interface IAnalyticsProvider : IVendrelProvider
{
    void Initialize(AnalyticsProviderContext context);
    void TrackProductEvent(AnalyticsEvent analyticsEvent);
    void TrackRevenue(AnalyticsRevenueEvent revenue);
    void TrackMarketingValue(AnalyticsMarketingValueEvent marketing);
    void TrackRetention(AnalyticsRetentionEvent retention);
    void TrackDiagnostic(AnalyticsDiagnosticEvent diagnostic);
    void Flush();
}

public interface IAnalyticsDiagnosticsSink;

/// <summary>What a provider is given when it starts.</summary>
public sealed class AnalyticsProviderContext(
    Component? owner, IAnalyticsDiagnosticsSink? diagnosticsSink, bool verboseLogging, string? adapterName)
{
    public Component? Owner { get; } = owner;
    public IAnalyticsDiagnosticsSink? DiagnosticsSink { get; } = diagnosticsSink;
    public bool VerboseLogging { get; } = verboseLogging;
    /// <summary>
    /// A null or blank name becomes "Unknown", so the prefix in Log is never empty.
    /// </summary>
    public string AdapterName { get; } = string.IsNullOrWhiteSpace(adapterName) ? "Unknown" : adapterName;

    public void Log(string message)
    {
        if (VerboseLogging) Engine.Log.Info($"[Analytics:{AdapterName}] {message}");
    }
}

public static class AnalyticsProviderRegistry
{
    private static readonly FactoryTable<AnalyticsProviderKind, IAnalyticsProvider> Factories = new();

    /// <summary>
    /// A null factory is ignored and leaves an earlier entry in place.
    /// </summary>
    public static void Register(AnalyticsProviderKind kind, Func<IAnalyticsProvider?>? factory) => Factories.Register(kind, factory);

    /// <summary>
    /// Runs the factory on each call. False means that the kind has no entry or that its factory
    /// returned null.
    /// </summary>
    public static bool TryCreate(AnalyticsProviderKind kind, [NotNullWhen(true)] out IAnalyticsProvider? provider) =>
        Factories.TryCreate(kind, out provider);
}
