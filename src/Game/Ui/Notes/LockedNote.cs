/*
 * Shows a bubble with a lock and a name beside the pointer, then fades it out. Tell finds the
 * component in the scene and does nothing if there is none; one bubble, built in OnCreated, serves
 * every call.
 */
namespace Dunmere;

/// <summary>Answers a tap on something that the player can't use yet: says beside the pointer what it is, and fades.</summary>
public sealed class LockedNote : Component
{
    private const float Lift = 96, ReadingSeconds = 1.6f;

    private readonly Bubble _bubble = new() { Name = "LockedNote", Active = false };
    private readonly Label _name = new() { Name = "LockedName", Size = new TextSize(32, IsCapital: true), Colour = Palette.TextOnCream };

    public static void Tell(string nameKey) => Scenes.Find<LockedNote>()?.Show(nameKey);

    protected override void OnCreated()
    {
        _bubble.Children.Add(new Image(Icons.Get("lock")) { Height = 56 });
        _bubble.Children.Add(new Column
        {
            Align = Align.Start, Gap = -4,
            Children =
            {
                _name,
                new Label("hub_locked") { Size = 26, Colour = Palette.Disabled.Lip },
            },
        });
        Object.Children.Add(_bubble);
    }

    private void Show(string nameKey)
    {
        DataManager.instance?.PlaySoundUI(Sounds.Refusal, 1);
        // The last fade left the opacity at 0, so it must be set back to 1 along with Active.
        _name.Key = nameKey;
        (_bubble.Active, _bubble.Opacity) = (true, 1);
        var pointer = Interface.FromPixels(Input.PointerPixel);
        // Hangs above the pointer, or below it near the upper edge: 300 gives 204, but 150 gives
        // 246.
        _bubble.HangAt(pointer.X, pointer.Y < 2 * Lift ? pointer.Y + Lift : pointer.Y - Lift);
        _bubble.PopIn();
        _bubble.FadeTo(0).After(ReadingSeconds).Then(() => _bubble.Active = false);
    }
}
