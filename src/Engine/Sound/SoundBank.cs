namespace Engine;

/// <summary>The recipes of all sounds by name.</summary>
public static class SoundBank
{
    private static readonly Dictionary<string, SoundRecipe> Recipes = new(StringComparer.Ordinal);

    public static void Add(SoundRecipe recipe) => Recipes[recipe.Name] = recipe;

    /// <summary>The recipe of that name; silence, with an error in the log, when there is none.</summary>
    public static SoundRecipe Find(string name)
    {
        if (Recipes.TryGetValue(name, out var recipe)) return recipe;
        Log.Error($"There is no sound '{name}'.");
        Add(recipe = new Silence { Name = name });
        return recipe;
    }

    internal static void Reset() => Recipes.Clear();

    private sealed class Silence : SoundRecipe
    {
        public override string Text => "";
        public override float[][] Render() => [[0, 0]];
    }
}
