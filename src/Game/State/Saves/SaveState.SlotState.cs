using System.Security.Cryptography;
using System.Text;

namespace Dunmere;

public sealed partial class SaveState
{
    public struct IntEntry { public string key; public int value; }
    public struct StringEntry { public string key; public string value; }
    public struct FloatEntry { public string key; public float value; }

    /// <summary>The entries of one slot, by their names without the slot's prefix.</summary>
    public sealed partial class SlotState
    {
        internal const string GatesKey = "PrestigeGateDiscoveries";

        /// <summary>
        /// What a hero has that he can get, spend or change between two battles, beside the loot board and his looks. The charges of
        /// runes are not among it: each battle that begins takes one, and where they are missing the rune can be used again.
        /// </summary>
        private static readonly HashSet<string> OwnedKeys =
        [
            "Coins", "Crystals", "PrestigeCurrency", "SkillPoints", "XP", "Magic", "MagicPot", "MagicCount",
            "HPMagic", "ATKMagic", "DEFMagic", "Crit", "Regen", "Leech", "Burn", "EquippedJson", "SkillV2State",
        ];

        public List<IntEntry> ints = [];
        public List<StringEntry> strings = [];
        public List<FloatEntry> floats = [];

        public static SlotState FromPreferences(string? slot)
        {
            var state = new SlotState();
            foreach (var key in ScalarIntKeys)
                state.AddInt(key, Prefs.GetInt(slot + key, key == "BowIconIndex" ? -1 : 0));
            foreach (var range in IntRanges)
                for (var i = 0; i < range.count; i++) state.CaptureInt(slot, range.GetKey(i));
            foreach (var key in ScalarStringKeys) state.AddString(key, Prefs.GetString(slot + key));
            foreach (var key in ScalarFloatKeys) state.AddFloat(key, Prefs.GetFloat(slot + key));
            foreach (var (stem, count) in (ReadOnlySpan<(string, string)>)[("Chest_", "ChestCount"), ("Magic_", "MagicCount")])
                for (var i = 0; i < Logic.ListLength(slot + count); i++) state.CaptureInt(slot, stem + i);
            CaptureDayRewards(slot, state);
            CaptureArenaData(slot, state);
            return state;
        }

        /// <summary>Writes the entries into a slot. Discovered gates are added to those that it knows.</summary>
        public void Apply(string? slot)
        {
            foreach (var entry in ints)
                if (MayWrite(entry.key)) Prefs.SetInt(slot + entry.key, entry.value);
            foreach (var entry in strings)
                if (entry.key == GatesKey) Logic.MergePrestigeGateDiscoveries(slot, entry.value);
                else if (MayWrite(entry.key)) Prefs.SetString(slot + entry.key, entry.value);
            foreach (var entry in floats)
                if (MayWrite(entry.key)) Prefs.SetFloat(slot + entry.key, entry.value);

            // The first slot has no prefix, so a made-up copy could name a purchase there.
            bool MayWrite(string? key) =>
                !string.IsNullOrEmpty(key) && !CloudSaveSerializer.IgnoredMonetizationExtraKeys.Contains(slot + key);
        }

        /// <summary>
        /// Differs when the hero has got, spent or changed anything that is his. All else comes with a battle or by itself: lessons are
        /// read, prices fall, offers end.
        /// </summary>
        internal string Digest()
        {
            var board = Json.TryRead<LootItemList>(Find("ChestJson"), "The board")?.items ?? [];
            var looks = Json.TryRead<GlamourSaveData>(Find("GlamourJson"), "The glamour collection")?.items ?? [];
            looks.RemoveAll(static look => look is not { level: >= 0 });
            // A glance at it is enough to change that.
            foreach (var look in looks) look.isNew = false;
            var owned = new SlotState
            {
                ints = ints.FindAll(static entry => OwnedKeys.Contains(entry.key)),
                strings = strings.FindAll(static entry => OwnedKeys.Contains(entry.key)),
            };
            owned.AddString("board", Json.Write(board.FindAll(static item => item?.kind != LootItemKind.LockedGearOffer)));
            owned.AddString("looks", Json.Write(looks));
            return Hash(owned);

            string? Find(string key) => strings.Find(entry => entry.key == key).value;
        }

        /// <summary>The digest as the version before has noted it: all but time, gates and prices counted.</summary>
        internal string OldDigest() => Hash(new SlotState
        {
            ints = ints.FindAll(static entry => entry.key is not "TimeSeconds"
                && entry.key?.StartsWith("Price", StringComparison.Ordinal) is not true),
            strings = strings.FindAll(static entry => entry.key != GatesKey),
            floats = floats,
        });

        private static string Hash(SlotState entries) =>
            Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(Json.Write(entries))));

        public int GetInt(string key)
        {
            foreach (var entry in ints)
                if (entry.key == key) return entry.value;
            return 0;
        }

        public void AddInt(string? key, int value)
        {
            if (!string.IsNullOrEmpty(key)) ints.Add(new() { key = key, value = value });
        }

        public void AddString(string? key, string? value)
        {
            if (!string.IsNullOrEmpty(key)) strings.Add(new() { key = key, value = value ?? "" });
        }

        public void AddFloat(string? key, float value)
        {
            // A document cannot hold other numbers.
            if (!string.IsNullOrEmpty(key)) floats.Add(new() { key = key, value = float.IsFinite(value) ? value : 0 });
        }

        public static void CaptureDayRewards(string? slot, SlotState state)
        {
            foreach (var key in DayRewardKeys) state.AddString(key, Prefs.GetString(slot + key));
        }

        public static void CaptureArenaData(string? slot, SlotState state)
        {
            foreach (var key in ArenaKeys) state.CaptureInt(slot, key);
        }

        private void CaptureInt(string? slot, string key) => AddInt(key, Prefs.GetInt(slot + key));
    }
}
