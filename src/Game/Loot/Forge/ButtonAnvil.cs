namespace Dunmere;

/// <summary>The way from the hub to the forge.</summary>
public static class ButtonAnvil
{
    public static void OnClick()
    {
        DataManager.instance?.Click();
        MenuManager.instance.Alive()?.anvilGamblerMenu?.Show();
    }
}
