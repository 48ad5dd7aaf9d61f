namespace Dunmere;

/// <summary>A label with an amount, green for what was won and red for what was lost.</summary>
public sealed class GameFX : Component
{
    public Label? text;

    public void ManualUpdate(int amount)
    {
        if (text is not null)
            text.Text = $"<color={(amount < 0 ? "red" : "green")}>{amount.ToString(CultureInfo.InvariantCulture)}</color>";
    }
}
