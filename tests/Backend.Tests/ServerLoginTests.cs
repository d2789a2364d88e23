using System.Text;
using QN.BrainCloudSupport.Chat;
using QN.BrainCloudSupport.Dto;
using QN.BrainCloudSupport.Events;
using Tillory.Server.Autotest;
using Tillory.Server.Players;

namespace Tillory.Tests;

/// <summary>Two machines with one player's key, and the project's own server.</summary>
public sealed class ServerLoginTests : ServerTest
{
    private readonly TempFolder _data = new(), _first = new(), _second = new();
    private readonly string _folder = AppPaths.Data;
    private ServerKeys _keys = null!;

    [Fact]
    public void A_key_that_is_copied_brings_the_player_along()
    {
        BrainCloudWrapper first = Open(_first), second = Open(_second);
        string player = LogIn(first);
        Assert.NotEqual(player, LogIn(second));
        File.WriteAllText(_second["player.key"], File.ReadAllText(_first["player.key"]));
        if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(_second["player.key"], UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.OtherRead);
        second = Open(_second);
        Assert.Equal(player, LogIn(second));
        if (!OperatingSystem.IsWindows())
        {
            const UnixFileMode onlyOwner = UnixFileMode.UserRead | UnixFileMode.UserWrite;
            Assert.Equal((onlyOwner, onlyOwner), (File.GetUnixFileMode(_first["player.key"]), File.GetUnixFileMode(_second["player.key"])));
        }

        Assert.Equal("""{"version":1}""", Save(first, 0, "one"));
        Assert.Equal("40344", Save(second, -1, "two"));
        Assert.Equal("""{"version":2}""", Save(second, 1, "two"));
        Assert.Contains("two", Call(first, "BrainCloudCustomEntity", "ReadSingleton", new { entityType = "State" }), StringComparison.Ordinal);
    }

    [Fact]
    public void Whoever_deletes_the_folder_while_playing_stays_the_same_player()
    {
        BrainCloudWrapper client = Open(_first);
        string player = LogIn(client);
        Directory.Delete(_first.Path, recursive: true);
        Save(client, 0, "one");
        Assert.Equal(player, LogIn(Open(_first)));

        client.StoredAnonymousId = "";
        Save(client, 1, "two");
        Assert.False(File.Exists(_first["player.key"]));
        Assert.NotEqual(player, LogIn(client));
        client.StoredAnonymousId = "";
        File.Move(_first["player.key.forgotten"], _first["player.key"]);
        Assert.Equal(player, LogIn(Open(_first)));
    }

    /// <summary>The game is open already, and another program may still hold the file.</summary>
    [Fact]
    public void A_key_that_comes_late_is_not_written_over()
    {
        string player = LogIn(Open(_first));
        BrainCloudWrapper second = Open(_second);
        Assert.Empty(second.StoredAnonymousId);
        File.Copy(_first["player.key"], _second["player.key"]);
        using (File.Open(_second["player.key"], FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.Equal("90001", Call(second, "BrainCloudWrapper", "AuthenticateAnonymous", new { }));
        Assert.Equal(player, LogIn(second));
    }

    /// <summary>One that lets nobody in for a while must not cost all players their keys.</summary>
    [Theory]
    [InlineData(false, "40206")]
    [InlineData(true, "90001")]
    public void Only_a_server_that_lets_others_in_refuses_a_player(bool isForEverybody, string failure)
    {
        BrainCloudWrapper client = Open(_first);
        LogIn(client);
        Server.Services.Insert(0, new Refusal(isForEverybody ? "" : client.StoredAnonymousId));
        Assert.Equal(failure, Call(client, "BrainCloudWrapper", "AuthenticateAnonymous", new { }));
    }

    /// <summary>Otherwise a power cut leaves an empty file of a player whom the backend knows already.</summary>
    [Fact]
    public void A_new_key_is_on_the_disk_before_anybody_hears_of_it()
    {
        BrainCloudWrapper client = Open(_first);
        var flushed = new List<string>();
        Server.Break("dispatcherv2", new Fault.Status(503));
        DiskFlush.Done += flushed.Add;
        LogIn(client);
        DiskFlush.Done -= flushed.Add;
        Assert.Equal([_first["player.key.tmp"], _first.Path], flushed);
        Assert.Equal([_first["player.key"]], Directory.GetFiles(_first.Path));
    }

    /// <summary>After a power cut the newest file may be empty.</summary>
    [Fact]
    public void A_save_that_the_server_has_lost_costs_no_more_than_itself()
    {
        BrainCloudWrapper client = Open(_first);
        LogIn(client);
        for (int version = 0; version < 2; version++) Save(client, version, $"{version}");
        foreach (string file in Directory.GetFiles(_data.Path, "*2.json", SearchOption.AllDirectories)) File.WriteAllText(file, "");
        File.WriteAllText(Assert.Single(Directory.GetFiles(_data.Path, "profile.json", SearchOption.AllDirectories)), "");
        LogIn(client);
        string save = Call(client, "BrainCloudCustomEntity", "ReadSingleton", new { entityType = "State" });
        Assert.Contains("\"body\":\"0\"", save, StringComparison.Ordinal);
        Assert.Equal("""{"version":3}""", Save(client, 2, "again"));
    }

    [Fact]
    public void What_is_no_answer_of_the_backend_counts_as_no_answer()
    {
        BrainCloudWrapper client = Open(_first);
        LogIn(client);
        foreach (Fault fault in (Fault[])
        [
            new Fault.Status(502), new Fault.Cut(9), new Fault.Instead("<html>Welcome to our hotel"u8.ToArray()), new Fault.Instead("null"u8.ToArray()),
            new Fault.Instead("""{"status":404,"error":"Not Found"}"""u8.ToArray()),
        ])
        {
            Server.Break("dispatcherv2", fault);
            Assert.Equal("90001", Save(client, 0, "x"));
        }
        // A player who does not look like one is for the caller to judge.
        Server.Break("dispatcherv2", new Fault.Instead("""{"status":200,"data":{"sessionId":7}}"""u8.ToArray()));
        Assert.Equal("""{"sessionId":7}""", Call(client, "BrainCloudWrapper", "AuthenticateAnonymous", new { }));
        Server.Mend("dispatcherv2");
        Assert.True(client.IsAuthenticated);

        // A server that was started anew knows no sessions, but all players.
        Server.Services.RemoveAll(static service => service is PlayerService);
        Server.Services.Add(new PlayerService(_keys, _data.Path));
        Assert.Equal("40304", Save(client, 0, "x"));
        Assert.False(client.IsAuthenticated);
        LogIn(client);
        // The last of those saves did arrive; only its answer was cut off.
        Assert.Equal("40344", Save(client, 0, "x"));
        Assert.Equal("""{"version":2}""", Save(client, 1, "x"));
    }

    [Fact]
    public void Only_signed_calls_are_answered_and_only_private_addresses_are_asked()
    {
        BrainCloudWrapper client = Open(_first);
        client.Init(new ConnectorSettings(Server.Address + "/dispatcherv2", "guessed", _keys.BrainCloudAppId, "1.0.0.0"));
        Assert.Equal("90200", Call(client, "BrainCloudWrapper", "AuthenticateAnonymous", new { }));
        int asked = Server.Answers.Count;
        client.Init(new ConnectorSettings("http://example.com/dispatcherv2", "secret", "1", "1.0.0.0"));
        Assert.Equal("90200", Call(client, "BrainCloudWrapper", "AuthenticateAnonymous", new { }));
        Assert.Equal(asked, Server.Answers.Count);
        Assert.DoesNotContain(Server.Answers, answer => Encoding.UTF8.GetString(answer.RequestBody).Contains("guessed", StringComparison.Ordinal));
    }

    /// <summary>Any page that a browser shows may ask a server on the same machine, and such a report needs no key.</summary>
    [Theory]
    [InlineData("", 200)]
    [InlineData("https://elsewhere.example", 403)]
    public void Only_games_are_answered_and_nothing_is_kept_of_what_they_said(string origin, int status)
    {
        Server.KeepsAnswers = false;
        Server.Services.Add(new SessionService(_data.Path));
        var report = new HttpExchange(System.Net.Http.HttpMethod.Post, Server.Address + "/session/finish/")
        {
            Body = Encoding.UTF8.GetBytes($$"""{"session_guid":"{{Guid.NewGuid()}}"}"""),
        };
        if (origin.Length > 0) report.TrySetHeader("Origin", origin);
        report.Send();
        StepUntil(() => report.IsDone);
        Assert.Equal((status, status == 200), (report.StatusCode, Directory.Exists(_data["autotest"])));
        Assert.Empty(Server.Answers);
    }

    [Fact]
    public void Players_hear_each_other_and_what_was_said_while_the_line_was_down()
    {
        BrainCloudWrapper first = Open(_first), second = Open(_second);
        LogIn(first);
        LogIn(second);
        var told = new List<string?>();
        EventManager.Subscribe<NewChatMessage>(this, message => told.Add(message.Message.content?.text));
        BrainCloudWrapperHolder.Instance = first;
        var chat = new ChatService(new BackendJsonSerializer(), first);
        Promise<List<ChannelMessage>> history = chat.ConnectToChannel("market", 10);
        StepUntil(() => !history.IsPending);
        Assert.Empty(history.Value);
        Say("Fresh bread!");
        StepUntil(() => told.Count == 1);

        ((PlayerService)Server.Services[^1]).HangUp();
        StepUntil(() => !first.IsRttEnabled);
        Say("Fresh soup!");
        for (int frame = 0; frame < 1000 && told.Count < 2; frame++, Thread.Sleep(5))
        {
            Step(.1f);
            chat.Update();
        }
        Assert.Equal(["Fresh bread!", "Fresh soup!"], told);

        void Say(string text) => Call(second, "BrainCloudChat", "PostChatMessage",
            new { channelId = "market", contentJson = $$"""{"text":"{{text}}"}""", recordInHistory = true });
    }

    private BrainCloudWrapper Open(TempFolder machine)
    {
        if (_keys == null)
        {
            _keys = ServerKeys.Open(_data.Path);
            Server.Services.Add(new PlayerService(_keys, _data.Path));
        }
        AppPaths.Data = machine.Path;
        BrainCloudWrapper client = new Node("Client").Add<BrainCloudWrapper>();
        AppPaths.Data = _folder;
        client.Init(new ConnectorSettings(Server.Address + "/dispatcherv2", _keys.BrainCloudSecretKey, _keys.BrainCloudAppId, "1.0.0.0"));
        return client;
    }

    private static string LogIn(BrainCloudWrapper client)
    {
        Call(client, "BrainCloudWrapper", "AuthenticateAnonymous", new { });
        return client.StoredProfileId;
    }

    private static string Save(BrainCloudWrapper client, int version, string text) => Call(client, "BrainCloudCustomEntity", "UpdateSingleton",
        new { entityType = "State", version, jsonEntityData = $$"""{"body":"{{text}}"}""" });

    /// <summary>The answer's data, or the code of the failure.</summary>
    private static string Call(BrainCloudWrapper client, string service, string operation, object arguments)
    {
        string? answer = null;
        client.Call(service, operation, arguments,
            json => answer = System.Text.Json.JsonDocument.Parse(json).RootElement.GetProperty("data").ToString(),
            (_, code, _) => answer = code.ToString(System.Globalization.CultureInfo.InvariantCulture));
        StepUntil(() => answer != null);
        return answer!;
    }

    /// <param name="part">Of all requests that it refuses.</param>
    private sealed class Refusal(string part) : IService
    {
        public Reply? Answer(Request request) =>
            request.Text.Contains(part, StringComparison.Ordinal) ? Reply.Json(new { status = 403, reason_code = 40206, status_message = "no" }) : null;
    }
}
