/*
 * Two booster settings that Authored fills from booster_prices.json and boosters.json.
 */
namespace Dunmere;

public sealed partial class DataManager
{
    public BoosterCoinPricesConfig? boosterCoinPricesConfig;
    public BoosterUIConfig? boosterUIConfig;
}
