/*
 * Turns what the game reports to two analytics vendors and to the crash reporter into lines of the
 * event log, each with a channel, a name and parameters. Install opens the log in the data folder
 * and then puts the recorders into the three vendor slots; Reset resets the log and empties those
 * slots. Events go to the log at once, while changed crash keys wait in the recorder until the
 * next Log call carries them along.
 */
using vendrel.bytebrew;
using vendrel.firebase;

namespace Dunmere.StandIns;

/// <summary>The event log takes the place of both analytics vendors and of the crash reports.</summary>
public sealed class EventLogStandIn : Subsystem
{
    public override void Reset()
    {
        EventLog.Reset();
        (FirebaseSdk.Analytics, FirebaseSdk.Crashlytics, ByteBrewSdk.Analytics) = (null, null, null);
    }

    public override void Install()
    {
        EventLog.Open(Platform.DataFolder);
        AppState.Quitting += EventLog.Close;
        // One object fills both Firebase slots.
        var firebase = new LoggedFirebase();
        (FirebaseSdk.Analytics, FirebaseSdk.Crashlytics, ByteBrewSdk.Analytics) = (firebase, firebase, new LoggedByteBrew());
    }

    private sealed class LoggedFirebase : IFirebaseAnalytics, IFirebaseCrashlytics
    {
        /// <summary>
        /// The last value of each key, kept across Log calls so that SetCustomKey can tell a change
        /// from a repetition.
        /// </summary>
        private readonly Dictionary<string, string> _keys = [];
        /// <summary>
        /// Changes since the last Log, in the order they came. A key that changed twice in between
        /// is listed twice.
        /// </summary>
        private readonly List<(string, object)> _changedKeys = [];

        public void LogEvent(string name, IReadOnlyList<FirebaseParameter> parameters) =>
            EventLog.Write("firebase", name, parameters.Select(parameter => (parameter.Name, parameter.Value)));

        public void SetConsent(IReadOnlyDictionary<FirebaseConsentType, bool> granted) =>
            EventLog.Write("firebase", "consent", granted.Select(entry => (entry.Key.ToString(), (object)entry.Value)));

        /// <summary>All keys are set at every marker; only news is told, with the line that follows.</summary>
        public void SetCustomKey(string key, string value)
        {
            // An unknown key compares as null, so its first text counts as a change. Setting
            // "level" to "3", "3" and "4" leaves two entries, 3 and 4, for the next Log.
            if (_keys.GetValueOrDefault(key) != value) _changedKeys.Add((key, value));
            _keys[key] = value;
        }

        public void Log(string message)
        {
            // The spread copies the pairs into a new collection, so clearing the list afterwards
            // doesn't empty the line just written.
            EventLog.Write("crashlytics", "log", [("message", message), .. _changedKeys]);
            _changedKeys.Clear();
        }
    }

    private sealed class LoggedByteBrew : IByteBrewAnalytics
    {
        private const string Channel = "bytebrew";

        public void Initialize() => EventLog.Write(Channel, "initialize");
        public void NewCustomEvent(string name, string value) => EventLog.Write(Channel, name, ("value", value));

        public void TrackAdEvent(ByteBrewAdType type, string provider, string unitName, string location, double revenue) => EventLog.Write(
            Channel, "ad", ("type", type), ("provider", provider), ("unit", unitName), ("location", location), ("revenue", revenue));

        public void TrackPurchase(ByteBrewPurchase purchase) => EventLog.Write(Channel, "purchase", Of(purchase));

        /// <summary>
        /// Has the same event name as TrackPurchase; only the receipt and signature at the end tell
        /// the two apart.
        /// </summary>
        public void TrackGooglePurchase(ByteBrewPurchase purchase, string receipt, string signature) =>
            EventLog.Write(Channel, "purchase", [.. Of(purchase), ("receipt", receipt), ("signature", signature)]);

        private static (string, object)[] Of(ByteBrewPurchase purchase) =>
        [
            ("store", purchase.Store),
            ("currency", purchase.Currency),
            ("amount", purchase.Amount),
            ("item", purchase.ItemId),
            ("category", purchase.Category),
        ];
    }
}
