using vendrel.crazygames;

namespace Dunmere;

/// <summary>Owns the portal's gateway in a game that runs in a web page. No other has one.</summary>
public sealed class DunmereWebPlatformComposition : Component
{
    private static DunmereWebPlatformComposition? _instance;

    public CrazyGamesWebAdCallbackHost? webAds;
    public ICrazyGamesGateway? gateway;

    protected override void OnCreated()
    {
        if (_instance.Alive() is not null) return;
        _instance = this;
        CrazyGamesGatewayRegistry.Current = gateway;
    }

    protected override void OnDestroyed()
    {
        if (_instance != this) return;
        if (CrazyGamesGatewayRegistry.Current == gateway) CrazyGamesGatewayRegistry.Clear();
        _instance = null;
    }
}
