namespace Engine.Tests;

/// <summary>
/// What this program does when it is started on its own: saves one state after another until somebody kills it. Each
/// number that it writes out is the newest state that was saved to its end.
/// </summary>
public static class PreferenceWriter
{
    public static void Main(string[] arguments)
    {
        var store = new FilePreferenceStore(arguments[0]);
        for (var n = store.GetInt("n") + 1; ; n++)
        {
            store.SetInt("n", n);
            store.SetString("text", TextOf(n));
            store.SetInt("last", n);
            store.Save();
            Console.WriteLine(n);
        }
    }

    /// <summary>Long enough that a kill often comes in the middle of the writing.</summary>
    public static string TextOf(int n) => new((char)('a' + n % 26), 400_000 + n % 1000);
}
