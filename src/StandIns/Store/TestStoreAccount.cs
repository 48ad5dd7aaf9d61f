namespace Dunmere.StandIns;

/// <summary>How a device reaches the test store: the file "store.json" among the player's data, if there is one.</summary>
public sealed class TestStoreSettings
{
    public const string FileName = "store.json";

    /// <summary>From the player's data folder on. Data folders that name the same file are devices of one customer.</summary>
    public string account = "test_store_account.json";

    public bool offline;

    public static TestStoreSettings Read(string dataFolder)
    {
        var file = Path.GetFullPath(Path.Combine(dataFolder, FileName));
        var settings = AssetFiles.ReadOwn<TestStoreSettings>(file);
        settings.account = Path.GetFullPath(Path.Combine(dataFolder, settings.account));
        return settings;
    }
}

/// <summary>What the test store knows of its customer. It is no part of the game's saves, as a real store's books aren't.</summary>
public sealed class TestStoreAccount
{
    /// <summary>Confirmed orders stay only for what is owned for good.</summary>
    public List<TestOrder> orders = [];

    /// <summary>Throws for a file that is damaged: to begin anew would throw away what was bought.</summary>
    public static TestStoreAccount Read(string file)
    {
        var account = AssetFiles.ReadOwn<TestStoreAccount>(file);
        account.orders.RemoveAll(order => order is null);
        return account;
    }

    public void Write(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        DurableFile.Write(file, Json.Write(this, indented: true));
    }
}

public enum TestOrderState { Paid, Deferred, Confirmed }

public sealed class TestOrder
{
    public string id = "";

    /// <summary>The store's first id of the product, whichever it is sold under.</summary>
    public string product = "";

    public TestOrderState state;

    /// <summary>How often the game has started without confirming it.</summary>
    public int starts;
}
