/*
 * Stores discoveries, tutorial steps and placed coins as separate entries in SlotPrefs.
 * Discoveries are flags under fixed names; the others are numbers whose names join a prefix with
 * the index or id passed in. A getter and its setter must build the same name, and a changed name
 * or prefix loses touch with what saves hold under the old one. Nothing is announced on a change,
 * unlike with the balances.
 */
namespace Dunmere;

/// <summary>What the player has found, and which steps of the tutorial are behind him.</summary>
public static partial class Logic
{
    public static bool FoundQuests { get => SlotPrefs.GetFlag("FoundQuests"); set => SlotPrefs.SetFlag("FoundQuests", value); }
    public static bool FoundComode { get => SlotPrefs.GetFlag("FoundComode"); set => SlotPrefs.SetFlag("FoundComode", value); }
    public static bool FoundDungeon { get => SlotPrefs.GetFlag("FoundDungeon"); set => SlotPrefs.SetFlag("FoundDungeon", value); }
    public static bool FoundBooster_1 { get => SlotPrefs.GetFlag("FoundBooster_1"); set => SlotPrefs.SetFlag("FoundBooster_1", value); }
    public static bool FoundBooster_2 { get => SlotPrefs.GetFlag("FoundBooster_2"); set => SlotPrefs.SetFlag("FoundBooster_2", value); }
    public static bool FoundBooster_3 { get => SlotPrefs.GetFlag("FoundBooster_3"); set => SlotPrefs.SetFlag("FoundBooster_3", value); }
    public static bool FoundBooster_4 { get => SlotPrefs.GetFlag("FoundBooster_4"); set => SlotPrefs.SetFlag("FoundBooster_4", value); }
    public static bool FoundBooster_5 { get => SlotPrefs.GetFlag("FoundBooster_5"); set => SlotPrefs.SetFlag("FoundBooster_5", value); }
    public static bool FoundBow { get => SlotPrefs.GetFlag("FoundBow"); set => SlotPrefs.SetFlag("FoundBow", value); }
    /// <summary>
    /// Kept apart from FoundBow: setting one leaves the other as it was.
    /// </summary>
    public static bool FoundBowFirstTime
    {
        get => SlotPrefs.GetFlag("FoundBowFirstTime");
        set => SlotPrefs.SetFlag("FoundBowFirstTime", value);
    }

    /// <summary>
    /// The number comes back as stored, and i isn't checked against a range.
    /// </summary>
    public static int GetTutorial(int i) => SlotPrefs.GetInt(SlotPrefs.Join("tutorial_", i));
    public static void SetTutorial(int i, int value) => SlotPrefs.SetInt(SlotPrefs.Join("tutorial_", i), value);

    /// <summary>
    /// The setter takes any number, but only 1 reads as true; 0 and 2 both give false.
    /// </summary>
    public static bool HasTutorialReward(int i) => SlotPrefs.GetInt(SlotPrefs.Join("tutorialReward_", i)) == 1;
    public static void SetTutorialReward(int i, int value) => SlotPrefs.SetInt(SlotPrefs.Join("tutorialReward_", i), value);

    public static int GetTutorialHand(int i) => SlotPrefs.GetInt(SlotPrefs.Join("tutorialHand_", i));
    public static void SetTutorialHand(int i, int value) => SlotPrefs.SetInt(SlotPrefs.Join("tutorialHand_", i), value);

    /// <summary>
    /// The longer prefix keeps this number apart from GetTutorialHand's, so step 3 can hold a
    /// different value in each.
    /// </summary>
    public static int GetTutorialHandAfter(int i) => SlotPrefs.GetInt(SlotPrefs.Join("tutorialHandAfter_", i));
    public static void SetTutorialHandAfter(int i, int value) => SlotPrefs.SetInt(SlotPrefs.Join("tutorialHandAfter_", i), value);

    /// <summary>The state of a coin that is placed in a stage.</summary>
    public static int GetCoin(string id) => SlotPrefs.GetInt(SlotPrefs.Join("coin_", id));
    /// <summary>
    /// Coins with the same id share one entry, so an id must be unique across stages for a coin to
    /// have a state of its own.
    /// </summary>
    public static void SetCoin(string id, int value) => SlotPrefs.SetInt(SlotPrefs.Join("coin_", id), value);
}
