namespace Dunmere;

/// <summary>A coin that lies in a stage. Coins are not shown: each hides itself as soon as it is switched on.</summary>
public sealed class VendrelCoin : Component
{
    public int PointsToAdd = 10;
    public string id = "";
    public bool collected;

    protected override void OnEnabled() => Object.Active = false;

    /// <summary>Names the coin by its place and hides it when it was picked before.</summary>
    public void CheckVisibility()
    {
        if (DunmereRemoteTuning.instance is not null)
        {
            id = string.Create(CultureInfo.InvariantCulture, $"{Object.WorldPosition.X}{Object.WorldPosition.Y}");
            collected = Logic.GetCoin(id) != 0;
            if (!collected) return;
        }
        Object.Active = false;
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (collected || id.Length == 0 || !other.IsHero() || other.Get<Body>() is null) return;
        collected = true;
        Logic.SetCoin(id, 1);
        MenuManager.instance.Alive()?.AddCoins(PointsToAdd);
        Object.Active = false;
    }
}
