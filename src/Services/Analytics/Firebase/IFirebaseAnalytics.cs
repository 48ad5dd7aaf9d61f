namespace vendrel.firebase;

/// <param name="Value">A text, a 64-bit integer or a double.</param>
public readonly record struct FirebaseParameter(string Name, object Value);

public enum FirebaseConsentType { AdStorage, AnalyticsStorage, AdUserData, AdPersonalization }

/// <summary>The calls into the vendor's analytics package.</summary>
public interface IFirebaseAnalytics
{
    void LogEvent(string name, IReadOnlyList<FirebaseParameter> parameters);
    void SetConsent(IReadOnlyDictionary<FirebaseConsentType, bool> granted);
}

/// <summary>What the vendor attaches to the report of a crash.</summary>
public interface IFirebaseCrashlytics
{
    void SetCustomKey(string key, string value);
    void Log(string message);
}
