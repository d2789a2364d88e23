using Tillory.Server;
using Tillory.Server.Players;
using Tillory.Tests.Economy;

namespace Tillory.Tests.State;

/// <summary>One player on three machines, with a server that is not always there.</summary>
public sealed class TravelTests : EconomyTest, IDisposable
{
    private const string Backend = "dispatcherv2";

    private readonly string _folder = AppPaths.Data;
    private readonly TempFolder _data = new();
    private readonly LocalServer _server;
    private readonly CloudSettings _settings;

    public TravelTests()
    {
        EmbedGame(americanLevels: 5000, feature: "AnonymousSaveProgress");
        _server = LocalServer.Start(_data.Path).Result;
        ServerKeys keys = ServerKeys.Open(_data.Path);
        _server.Services.Add(new PlayerService(keys, _data.Path));
        _settings = new CloudSettings(_server, keys);
    }

    void IDisposable.Dispose()
    {
        Dispose();
        AppPaths.Data = _folder;
        _settings.Dispose();
        _server.Dispose();
        _data.Dispose();
    }

    [Fact]
    public void Wherever_the_player_goes_on_the_farm_that_is_furthest_is_there()
    {
        var chance = new Random(1);
        string[] machines = [.. Enumerable.Range(0, 3).Select(static number => PathOf($"machine{number}"))];
        foreach (string machine in machines)
        {
            Directory.CreateDirectory(machine);
            File.Copy(PathOf("resources.bundle"), Path.Combine(machine, "resources.bundle"));
        }
        Visit(machines[0]).Save();
        foreach (string machine in machines[1..]) File.Copy(Path.Combine(machines[0], "player.key"), Path.Combine(machine, "player.key"));

        int furthest = 0;
        for (int turn = 0; turn < 20 * Soak.Times; turn++)
        {
            string machine = machines[chance.Next(machines.Length)];
            BreakServer(chance.Next(6));
            GameState state = Visit(machine);
            for (int level = chance.Next(4); level > 0; level--) Play(state, isWon: chance.Next(3) > 0);
            if (chance.Next(4) > 0) state.SaveAndUpload(important: true);
            // Killed at any moment, or left in peace.
            if (chance.Next(2) == 0) Settle(state);
            else Step(0.1f, chance.Next(4));
            furthest = Math.Max(furthest, ReadLevel(machine));
            if (turn % 10 != 9) continue;

            BreakServer(0);
            for (int round = 0; round < 2; round++)
                foreach (string each in machines) Visit(each);
            foreach (string each in machines) Assert.Equal((turn, furthest), (turn, Visit(each).ProgressController.NextLevelId!.LevelIndex));
        }
    }

    [Fact]
    public void A_farm_whose_files_are_all_broken_comes_back_from_the_cloud()
    {
        GameState state = Visit(_folder);
        Play(state);
        Play(state);
        state.SaveAndUpload(important: true);
        Settle(state);
        foreach (string file in Directory.GetFiles(_folder, "save.xml*")) File.WriteAllText(file, File.ReadAllText(file)[..(int)(new FileInfo(file).Length / 2)]);
        Assert.Equal(2, Visit(_folder).ProgressController.NextLevelId!.LevelIndex);
    }

    [Fact]
    public void What_the_player_wins_while_the_cloud_answers_is_not_lost()
    {
        GameState state = Visit(_folder);
        Play(state);
        state.SaveAndUpload(important: true);
        Settle(state);
        string key = File.ReadAllText(PathOf("player.key"));

        string second = PathOf("second");
        Directory.CreateDirectory(second);
        File.Copy(PathOf("resources.bundle"), Path.Combine(second, "resources.bundle"));
        File.WriteAllText(Path.Combine(second, "player.key"), key);
        AppPaths.Data = second;
        state = Open();
        Settle(state, isHandled: false);
        Assert.True(state.StateController.HasResult);
        for (int level = 0; level < 3; level++) Play(state);
        state.StateController.TryHandleStateResult();
        Settle(state);
        Assert.Equal(3, state.ProgressController.NextLevelId!.LevelIndex);
        Assert.Equal(3, Visit(_folder).ProgressController.NextLevelId!.LevelIndex);
    }

    /// <summary>The player opens the game on a machine, and gives it a moment.</summary>
    private GameState Visit(string machine)
    {
        AppPaths.Data = machine;
        GameState state = Open();
        Settle(state);
        return state;
    }

    private static void Settle(GameState state, bool isHandled = true)
    {
        PlayerStateController save = state.StateController;
        for (int frame = 0; frame < 20_000; frame++)
        {
            Step(0.5f);
            if (state.CloudController.IsAnonymousLoginInProgress || save.IsInProgress) Thread.Sleep(1);
            else if (save.HasResult && isHandled) save.TryHandleStateResult();
            else return;
        }
        Assert.Fail("The cloud never came to rest.");
    }

    private void BreakServer(int kind)
    {
        Fault? fault = kind switch
        {
            1 => new Fault.Status(503),
            2 => new Fault.Cut(10),
            3 => new Fault.Instead("<html>Welcome to our hotel"u8.ToArray()),
            _ => null,
        };
        if (fault == null) _server.Mend(Backend);
        else _server.Break(Backend, fault);
    }

    private static int ReadLevel(string machine)
    {
        string file = Path.Combine(machine, "save.xml");
        if (!File.Exists(file)) return 0;
        var document = new System.Xml.XmlDocument();
        document.Load(file);
        return int.Parse(document.SelectSingleNode("root/progress/@level")!.Value!, System.Globalization.CultureInfo.InvariantCulture);
    }
}
