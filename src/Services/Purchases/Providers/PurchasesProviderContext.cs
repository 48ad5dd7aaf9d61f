namespace vendrel.purchases;

/// <summary>What a provider is given when it starts.</summary>
public sealed record PurchasesProviderContext(
    PurchasesSettingsAsset? Config,
    IPurchasesService PurchasesService,
    IPurchaseAnalyticsSink? AnalyticsSink,
    Func<PurchaseResult, bool>? RecoveredPurchasePublisher)
{
    private const string Prefix = "[Purchases] ";

    public bool VerboseLogging => Config is { verboseLogging: true };

    public void Log(string message)
    {
        if (VerboseLogging) Engine.Log.Info(Prefix + message);
    }

    /// <summary>Trouble that may cost somebody money is told whatever the settings say.</summary>
    public void Warn(string message) => Engine.Log.Warning(Prefix + message);

    /// <summary>Hands on a purchase that nobody waits for. On false the provider keeps it for later.</summary>
    public bool TryPublishRecoveredPurchase(PurchaseResult result) => RecoveredPurchasePublisher?.Invoke(result) ?? false;
}
