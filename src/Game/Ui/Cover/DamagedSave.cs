using System.Collections;
using System.Text.RegularExpressions;
using vendrel.localization;

namespace Dunmere;

/// <summary>
/// Tells on the cover that the saved game was damaged, what the player goes on with and where his file lies. He reads it before he has
/// begun anything, and once: until he has closed it, it comes again with the next start.
/// </summary>
internal static partial class DamagedSave
{
    private const float CloudSeconds = 10;

    /// <summary>Where a path may go on in another line: behind each folder, and within a long name.</summary>
    [GeneratedRegex(@"[/\\]|[^/\\]{8}")]
    private static partial Regex Step { get; }

    public static IEnumerator Tell(SceneObject cover)
    {
        foreach (var entry in (string[])[FilePreferenceStore.LostKey, FilePreferenceStore.ReplacedKey])
        {
            if (Prefs.GetString(entry) is not { Length: > 0 } file) continue;
            // Nobody begins anew to whom the cloud gives his progress back, in this run or in the one before.
            yield return ContentLoadPolicy.WaitUntil(HasCloudAnswered, CloudSeconds);
            var isLost = entry == FilePreferenceStore.LostKey && !Logic.FirstTime;
            var text = Localization.Get(isLost ? "save_lost" : "save_replaced");
            var popup = new Popup("save_damaged_title");
            popup.Content = new PopupPage(new Showcase { Width = 1000 }.WithHero().WithMonster("hopper"),
                new Label { Text = $"{text}\n\n<size=80%>{Step.Replace(file, "$0\u200B")}" },
                new Button("ok", () => popup.Destroy()) { Style = ButtonStyle.Pay, Width = 340 });
            cover.Children.Add(popup);
            popup.Open();
            while (popup.Exists()) yield return null;
            DataManager.instance?.Click();
            Prefs.Delete(entry);
            Prefs.Save();
        }
    }

    private static bool HasCloudAnswered() => SocialManager.instance is not { MayBringProgress: true } && !ResetGuard.IsResetting;
}
