/*
 * Checks the start of the game as a whole: that resetting static state drops all event
 * subscribers, and that a save with extreme numbers still loads. The first test works by
 * reflection, so a new static event is covered without being listed here.
 */
using System.Linq.Expressions;
using System.Reflection;

namespace Dunmere.Tests;

public sealed class GameStartTests : GameTest
{
    private const BindingFlags Statics = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    [Fact]
    public void No_subscriber_of_a_static_event_outlives_a_reset()
    {
        // An event declared without its own accessors has a field of the same name. Others yield
        // null here, and OfType drops them.
        var events = typeof(GameStart).Assembly.GetTypes()
            .SelectMany(type => type.GetEvents(Statics).Select(e => type.GetField(e.Name, Statics)))
            .OfType<FieldInfo>()
            .ToArray();
        Assert.NotEmpty(events);
        foreach (var field in events)
        {
            var parameters = field.FieldType.GetMethod("Invoke")!.GetParameters().Select(p => Expression.Parameter(p.ParameterType));
            // Builds an empty handler of the event's exact delegate type. The body returns
            // nothing, so this works for void delegates only.
            field.SetValue(null, Expression.Lambda(field.FieldType, Expression.Empty(), parameters).Compile());
        }

        GameStart.ResetStatics();

        Assert.None(events.Where(field => field.GetValue(null) is not null).Select(field => $"{field.DeclaringType!.Name}.{field.Name}"));
    }

    [Fact]
    public void A_save_with_impossible_numbers_starts_at_once_and_keeps_its_hero()
    {
        MenuManager.GiveFirstValues();
        (Logic.Level, Logic.PrestigeLevel, Logic.LevelItemAvailable) = (7, 2_000_000_000, int.MaxValue);
        Logic.SaveChestItems([.. Enumerable.Range(1, 60_000).Select(static power => Gear(LootItemType.Sword, power))]);
        Prefs.SetInt("FirstTime", int.MaxValue);
        StartGame(640, 360).Wait(4);
        // The chest is cut to 50,000 items, and the last one stored, with power 60,000, is still
        // at its end.
        Assert.Equal((7, 50_000, 60_000), (Logic.Level, Economy.chest.Count, Economy.chest[^1].amount));
        Assert.None(Errors);
    }
}
