using System.Globalization;
using System.Xml;
using Tillory.Server;
using Tillory.Server.Players;
using Tillory.Shop;
using Tillory.Tests.Economy;

namespace Tillory.Tests.State;

/// <summary>One player on several machines, each of which is a folder, with a server that is not always there.</summary>
public abstract class TravelTest : EconomyTest
{
    private const string Backend = "dispatcherv2", Key = "player.key";

    private readonly TempFolder _data = new();
    private readonly LocalServer _server;
    private readonly ServerKeys _keys;
    private readonly CloudSettings _settings;

    protected TravelTest()
    {
        EmbedGame(americanLevels: 5000, feature: "AnonymousSaveProgress", more:
        [
            ("Configs/Main/ShopConfig", "<root><soft_packs><soft_pack product_id='coins' price='0.99' soft='100'/></soft_packs></root>"),
            ("Configs/Main/AdPlacementsConfig", "<root><rewarded><placement name='Gift' analytics_name='gift' payer_enabled='true'/></rewarded></root>"),
            ("Configs/Main/StarterPackConfig", """
                <root><starter_pack name='Welcome' enabled='true' max_level='9' duration='9d'>
                  <bundle product_id='small' price='1.99'><reward soft='100'/></bundle><bundle product_id='big' price='4.99'><reward soft='100'/></bundle>
                </starter_pack></root>
                """),
        ]);
        _server = LocalServer.Start(_data.Path).Result;
        _keys = ServerKeys.Open(_data.Path);
        _server.Services.Add(new PlayerService(_keys, _data.Path));
        _settings = new CloudSettings(_server, _keys);
    }

    /// <summary>The machine of a player who has no other one.</summary>
    protected string Home { get; } = AppPaths.Data;

    /// <summary>How many calls the server has answered.</summary>
    protected int Calls => _server.Answers.Count;

    /// <summary>What all machines have saved in the cloud, the latest first.</summary>
    protected FileInfo[] CloudSaves => [.. FindInCloud("save.*").OrderByDescending(static save => save.LastWriteTimeUtc)];

    public override void Dispose()
    {
        base.Dispose();
        AppPaths.Data = Home;
        _settings.Dispose();
        _server.Dispose();
        _data.Dispose();
    }

    /// <summary>A new one, on which nobody has played. It has no key.</summary>
    protected string MakeMachine(string name)
    {
        string machine = Path.Combine(Home, name);
        Directory.CreateDirectory(machine);
        Copy("resources.bundle", Home, machine);
        return machine;
    }

    /// <summary>All with the same key.</summary>
    protected string[] MakeMachines(int count)
    {
        string[] machines = [.. Enumerable.Range(0, count).Select(number => MakeMachine($"machine{number}"))];
        Visit(machines[0]).Save();
        foreach (string machine in machines[1..]) BringKey(machines[0], machine);
        return machines;
    }

    /// <summary>Two on which the player has gone on since they met: on the second one without a network, so the cloud has the farm of the first.</summary>
    protected string[] MakeMachinesApart(string first = "win win", string second = "win")
    {
        string[] machines = MakeMachines(2);
        Assert.Equal((0, 0), (Spend(machines[0], "win"), Spend(machines[1], "")));
        BreakServer();
        Assert.Equal(0, Spend(machines[1], second));
        MendServer();
        Assert.Equal(0, Spend(machines[0], first));
        return machines;
    }

    /// <summary>On the second one the player had a farm of its own, until the key of the first one came there. Now the two meet.</summary>
    protected string[] MakeMachinesWithOwnFarms(string first, string second, int count = 2)
    {
        string[] machines = MakeMachines(count);
        LoseKey(machines[1]);
        Spend(machines[1], second);
        Spend(machines[0], first);
        BringKey(machines[0], machines[1]);
        return machines;
    }

    protected static void Copy(string file, string from, string to) => File.Copy(Path.Combine(from, file), Path.Combine(to, file), overwrite: true);

    /// <summary>Only once: a copy that is there already stays as it is.</summary>
    protected static void CopyFolder(string from, string to)
    {
        if (Directory.Exists(to)) return;
        Directory.CreateDirectory(to);
        foreach (string file in Directory.GetFiles(from)) Copy(Path.GetFileName(file), from, to);
    }

    /// <summary>Whoever plays there from now on is the player of the other machine.</summary>
    protected static void BringKey(string from, string to) => Copy(Key, from, to);

    /// <summary>Whoever plays there next is a new player.</summary>
    protected static void LoseKey(string machine) => File.Delete(Path.Combine(machine, Key));

    protected GameState OpenOn(string machine)
    {
        GameState.SafeInstance?.FinishSaving();
        AppPaths.Data = machine;
        return Open();
    }

    /// <summary>The player opens the game on a machine, and gives it a moment.</summary>
    protected GameState Visit(string machine)
    {
        GameState state = OpenOn(machine);
        Settle(state);
        return state;
    }

    /// <summary>An evening on a machine, at whose end the player closes the game. Answers how often there was a choice of two farms.</summary>
    /// <param name="deeds">"win lose" and the like; "buy" buys coins, "offer" shows the starter pack, of which "small" and "big" are to be had.</param>
    protected int Spend(string machine, string deeds)
    {
        MainThread.Enter();
        Clock.Now += TimeSpan.FromDays(1);
        GameState state = OpenOn(machine);
        int asked = 0;
        state.StateController.OnFarmsMet.Subscribe(this, _ => asked++);
        Settle(state);
        foreach (string deed in deeds.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (deed == "buy") Buy(state);
            else if (deed is "small" or "big") Buy(state, deed);
            else if (deed == "offer") state.StarterPackController.TryStartStarterPack();
            else if (deed is "Oven" or "Cow") Assert.True(Build(state, deed));
            else if (deed == "earn") state.BalanceController.AddSoft(5000, "test");
            else if (deed == "spend") state.BalanceController.TrySubSoft(50, "test");
            else Play(state, isWon: deed == "win");
        }
        World.Quit();
        return asked;
    }

    /// <summary>The player opens the game, chooses the same one whenever there are two farms, and closes it. Answers how often that was.</summary>
    protected int Choose(string machine, bool isHere)
    {
        GameState state = OpenOn(machine);
        int asked = 0;
        state.StateController.OnFarmsMet.Subscribe(this, farms =>
        {
            asked++;
            farms.Keep(isHere);
        });
        Settle(state);
        World.Quit();
        return asked;
    }

    protected static void Buy(GameState state, string product = "coins", Action? deliver = null)
    {
        ShopController shop = state.ShopController;
        shop.Store = new OpenStore();
        Assert.Equal(PurchaseFailReason.None, shop.Buy(shop.GetProductInfo(product)!, deliver).Result);
    }

    /// <summary>The farm is in the cloud afterwards, if the server is there.</summary>
    protected static void Upload(GameState state)
    {
        state.SaveAndUpload(important: true);
        Settle(state);
    }

    /// <summary>The game goes on until it has nothing more to ask the cloud.</summary>
    /// <param name="isHandled">The player is in the menu, and content with the farm that is there.</param>
    protected static void Settle(GameState state, bool isHandled = true)
    {
        PlayerStateController save = state.StateController;
        for (int frame = 0; frame < 20_000; frame++)
        {
            Step(0.5f);
            if (state.CloudController.IsAnonymousLoginInProgress || save.IsInProgress) Thread.Sleep(1);
            else if (isHandled && save.FindReplacedFarm() is { } farms) farms.Keep(true);
            else if (save.HasResult && isHandled) save.TryHandleStateResult();
            else return;
        }
        Assert.Fail("The cloud never came to rest.");
    }

    /// <summary>Until it is mended. It is away, where nothing else is said.</summary>
    protected void BreakServer(Fault? fault = null) => _server.Break(Backend, fault ?? new Fault.Status(503));

    protected void MendServer() => _server.Mend(Backend);

    /// <summary>Breaks it in one way or another, or mends it.</summary>
    protected Fault? ChangeServer(Random chance)
    {
        Fault? fault = chance.Next(6) switch
        {
            1 => new Fault.Status(503),
            2 => new Fault.Cut(10),
            3 => new Fault.Instead("<html>Welcome to our hotel"u8.ToArray()),
            _ => null,
        };
        if (fault == null) MendServer();
        else BreakServer(fault);
        return fault;
    }

    /// <summary>It still has all players and farms, and knows nobody who has logged in.</summary>
    protected void RestartServer() => _server.Services[^1] = new PlayerService(_keys, _data.Path);

    /// <param name="files">"save.*" for all farms, "*" for the players too.</param>
    protected void LetServerForget(string files)
    {
        foreach (FileInfo file in FindInCloud(files)) file.Delete();
    }

    /// <summary>What lies in the cloud, or lay there, comes there once more: from another open machine, late from this one, or from the support.</summary>
    protected static void SaveAgain(FileInfo save, bool isBySupport = false) => File.WriteAllText(Path.Combine(save.DirectoryName!, "save.00000099.json"),
        File.ReadAllText(save.FullName).Replace(@"externally=\u0022false", $@"externally=\u0022{isBySupport}", StringComparison.Ordinal));

    /// <summary>The farm as it is saved on a machine.</summary>
    protected static XmlDocument ReadFarm(string machine, string file = "save.xml")
    {
        GameState.SafeInstance?.FinishSaving();
        var farm = new XmlDocument();
        farm.Load(Path.Combine(machine, file));
        return farm;
    }

    protected static int ReadCoins(string machine, string file = "save.xml") => FarmGlance.Read(ReadFarm(machine, file))!.Soft;

    protected static int ReadLevel(string machine)
    {
        GameState.SafeInstance?.FinishSaving();
        return !File.Exists(Path.Combine(machine, "save.xml")) ? 0
            : int.Parse(ReadFarm(machine).SelectSingleNode("root/progress/@level")!.Value!, CultureInfo.InvariantCulture);
    }

    /// <summary>The one in the cloud that the machine's farm is as new as.</summary>
    protected static string ReadVersion(string machine) => ReadFarm(machine).SelectSingleNode("root/player_state/@last_updated_version")!.Value!;

    /// <summary>Changes an element of the farm that is saved on a machine.</summary>
    protected static void ChangeFarm(string machine, string element, Action<XmlElement> change)
    {
        XmlDocument farm = ReadFarm(machine);
        change((XmlElement)farm.SelectSingleNode("root/" + element)!);
        farm.Save(Path.Combine(machine, "save.xml"));
    }

    private static bool Build(GameState state, string machine) => state.BalanceController.TryBuy(100, "test",
        () => state.UpgradesDeliveryController.TryStartDelivery("America", machine, level: 1, price: 100));

    private FileInfo[] FindInCloud(string files) => new DirectoryInfo(Path.Combine(_data.Path, "players")).GetFiles(files, SearchOption.AllDirectories);

    private sealed class OpenStore : IStore
    {
        public string GetPriceText(IProductInfo product) => "";

        public Task<PurchaseFailReason> Buy(IProductInfo product) => Task.FromResult(PurchaseFailReason.None);
    }
}
