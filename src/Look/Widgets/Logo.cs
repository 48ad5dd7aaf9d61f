namespace Dunmere;

/// <summary>The game's name in its golden letters.</summary>
public sealed class Logo : Label
{
    public Logo() => (Name, Text, Look) = ("Logo", "Dunmere", TextLook.Crit with { Size = new TextSize(210, true, true) });
}
