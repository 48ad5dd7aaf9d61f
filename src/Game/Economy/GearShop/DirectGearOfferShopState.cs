namespace Dunmere;

public static partial class DirectGearOfferShopService
{
    /// <summary>What the shop shows and sells, kept per save slot: an offer stays until it is bought.</summary>
    public sealed class DirectGearOfferShopState
    {
        private const string Entry = "DirectGearOfferShopState";

        public int version = 1;

        /// <summary>The UTC date, such as "20261218", on which <see cref="purchasesToday"/> were made.</summary>
        public string day = "";

        public int purchasesToday;

        // The purchase that is under way.
        public string pendingOfferId = "";
        public string pendingPurchaseName = "";

        public List<DirectGearOfferShopSlotState> slots = [];

        public bool IsPending => pendingOfferId.Length > 0 && pendingPurchaseName.Length > 0;

        /// <summary>The state as it counts today.</summary>
        public static DirectGearOfferShopState Load()
        {
            var state = Json.TryRead<DirectGearOfferShopState>(SlotPrefs.GetString(Entry),
                static error => Log.Warning("[DirectGearOfferShop] Failed to read local state: " + error)) ?? new();
            state.slots.RemoveAll(slot => slot is null);
            // Old saves write an empty place as an item that is nothing.
            foreach (var slot in state.slots.Where(slot => slot.offer is { kind: LootItemKind.Unknown, value: 0 })) slot.offer = null;
            var today = Logic.UtcToday.ToString(CultureInfo.InvariantCulture);
            if (state.day != today) (state.day, state.purchasesToday) = (today, 0);
            return state;
        }

        public void Save()
        {
            SlotPrefs.SetString(Entry, Json.Write(this));
            Prefs.Save();
        }

        public static void Delete()
        {
            SlotPrefs.Delete(Entry);
            Prefs.Save();
        }

        public DirectGearOfferShopSlotState? FindOffer(string offerId) =>
            offerId.Length == 0 ? null : slots.Find(slot => slot.offer?.gearOffer?.id == offerId);

        public void ClearPending() => pendingOfferId = pendingPurchaseName = "";
    }

    public sealed class DirectGearOfferShopSlotState
    {
        public string tierId = "";
        public LootItemData? offer;

        // An empty place fills again when either has come.
        public long nextAvailableUnix;
        public int nextAvailableBattle;
    }
}
