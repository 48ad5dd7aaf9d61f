namespace Dunmere.Tests;

/// <summary>What a player's hand does without being asked.</summary>
public static class Hand
{
    /// <summary>Clicks twice on the place where the widget lies now, whatever the first click changes there.</summary>
    public static HeadlessHost DoubleClick(this HeadlessHost game, Widget widget) => game.Click(widget, times: 2);

    /// <summary>Clicks so often on one place, and takes as long as for a double click.</summary>
    public static HeadlessHost Click(this HeadlessHost game, Widget widget, int times)
    {
        var pixel = Interface.ToPixels(widget.Middle);
        for (var click = 0; click < 2; click++, game.Wait(0.14))
        {
            Input.PointerMove(pixel);
            if (click >= times) continue;
            Input.PointerDown(pixel);
            Input.PointerUp(pixel);
        }
        return game;
    }
}
