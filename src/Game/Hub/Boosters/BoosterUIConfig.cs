/*
 * Maps a timer name to the icon, effect and description key of its booster. TryGet finds the
 * entry, and CreateActiveMaterial builds its effect when asked. The nested attributes check the
 * names typed into entries against the boosters and materials that exist.
 */
using vendrel.localization;

namespace Dunmere;

/// <summary>How each booster is shown, by the name of its timer.</summary>
public sealed class BoosterUIConfig
{
    public sealed class Entry
    {
        [BoosterName]
        public string timerName = "";

        public Sprite? icon;

        /// <summary>The effect on the icon while the booster is in force.</summary>
        [EffectName]
        public string activeIconMaterial = "";

        [TextKey]
        public string descriptionKey = "";

        public Material? CreateActiveMaterial()
        {
            // Null when no material can be created by that name; TimerButton then keeps the
            // material that it already has.
            if (Material.Create(activeIconMaterial) is not { } shine) return null;
            shine.Set("_ShineColor", Palette.Cream);
            shine.Set("_ShineIntensity", 0.6f);
            shine.Set("_ShineWidth", 0.14f);
            shine.Set("_ShineSoftness", 0.1f);
            shine.Set("_ShineSpeed", 0.6f);
            shine.Set("_ShineDirection", new System.Numerics.Vector2(0.86f, -0.5f));
            return shine;
        }
    }

    public Entry?[] entries = [];

    public bool TryGet(string? timerName, out Entry entry)
    {
        // Empty slots are skipped, and of two entries with one name the first wins.
        var found = Array.Find(entries, e => e is not null && e.timerName == timerName);
        // A miss still hands out a blank entry, so the caller never gets null here.
        entry = found ?? new Entry();
        return found is not null;
    }

    private sealed class BoosterNameAttribute() : NameOfAttribute("booster")
    {
        protected override bool IsKnown(string name) => Booster.All.Any(booster => booster.Name == name);
    }

    private sealed class EffectNameAttribute() : NameOfAttribute("effect")
    {
        protected override bool IsKnown(string name) => Material.Create(name) is not null;
    }
}
