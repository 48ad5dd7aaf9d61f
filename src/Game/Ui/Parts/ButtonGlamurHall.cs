namespace Dunmere;

/// <summary>A way into the glamour hall. Its object is there only once the commode has been found.</summary>
public sealed class ButtonGlamurHall : Component
{
    public static void RefreshAllAvailability()
    {
        foreach (var button in Scenes.FindAll<ButtonGlamurHall>(includeInactive: true).ToList()) button.RefreshAvailability();
    }

    public static void OnClick()
    {
        if (!Logic.FoundComode) return;
        DataManager.instance?.Click();
        MenuManager.instance.Alive()?.glamourHallMenu?.Show();
    }

    public void RefreshAvailability() => Object.Active = Logic.FoundComode;

    protected override void OnCreated() => RefreshAvailability();
}
