/*
 * Pins down the form in which objects are written as JSON and how forgiving reading is. Json works
 * on public fields: writing follows their declared order, and reading starts from the values a new
 * object has and replaces those the text supplies.
 */
using System.Text.Json;

namespace Engine.Tests;

public class JsonTests : EngineTest
{
    public enum Kind { None, Gear }

    public class Record
    {
        /// <summary>
        /// Names, order and starting values of these fields are part of the expected text, so a
        /// change here changes the tests.
        /// </summary>
        public int amount = 7;
        public Kind kind = Kind.Gear;
        public string? name;
        public long ticks;
        public Record? inner;
        public int Derived => amount * 2;
    }

    [Fact]
    public void Records_are_written_in_declared_order_with_fields_only()
    {
        var text = Json.Write(new Record { ticks = long.MaxValue, inner = new Record { name = "say \"hi\"" } });
        // The enum is written as its number, and a null string as "" while a null object stays
        // null. Derived is a property and is left out.
        Assert.Equal("""{"amount":7,"kind":1,"name":"","ticks":9223372036854775807,"inner":{"amount":7,"kind":1,"name":"say \"hi\"","ticks":0,"inner":null}}""", text);
    }

    [Fact]
    public void Missing_members_keep_their_defaults_and_unknown_ones_are_ignored()
    {
        var record = Json.Read<Record>("""{"name":"x","later":[1,2]}""")!;
        Assert.Equal((7, Kind.Gear, "x"), (record.amount, record.kind, record.name));
    }

    public class Board
    {
        public string source = "boss";
        public List<int> items = [4];
    }

    [Fact]
    public void A_null_text_or_list_in_a_document_is_as_good_as_missing()
    {
        var board = Json.Read<Board>("""{"source":null,"items":null}""")!;
        // The starting values survive an explicit null, so code that uses the list needs no null
        // check after reading.
        Assert.Equal(("boss", 4), (board.source, Assert.Single(board.items)));
    }

    [Fact]
    public void Empty_text_gives_none_and_malformed_text_an_error_or_a_warning()
    {
        Assert.Null(Json.Read<Record>(""));
        Assert.Null(Json.Read<Record>("null"));
        Assert.Throws<JsonException>(() => Json.Read<Record>("{\"amount\":"));
        // TryRead turns the exception into null and one logged line, which begins with the name
        // passed in.
        Assert.Null(Json.TryRead<Record>("{\"amount\":", "The board"));
        Assert.StartsWith("The board is damaged", Assert.Single(Lines).Message);
    }
}
