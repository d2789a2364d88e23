using Tillory.Server;

namespace Tillory.Tests;

/// <summary>A build that gets its content from a server.</summary>
public sealed class DownloadTests : PlayedGame
{
    private const string AddressVariable = "TILLORY_CdnAddress";
    private readonly LocalServer _server = LocalServer.Start(ContentFolder()).Result;

    public DownloadTests()
    {
        Pace = 10;
        Environment.SetEnvironmentVariable(AddressVariable, _server.Address);
    }

    public override void Dispose()
    {
        Environment.SetEnvironmentVariable(AddressVariable, null);
        base.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void Whoever_starts_without_a_network_is_told_and_plays_when_it_is_back()
    {
        _server.Files.Locate = static _ => "nothing";
        Start();
        Until("ContinueButton");
        Wait(1);

        _server.Files.Locate = Server.ContentFolder.Locate;
        Press("ContinueButton");
        Until("Skip");
        Press("Skip");
        Until("HideButton");
        Assert.Contains(_server.Answers, static answer => answer.Status == 200 && answer.Path.EndsWith("/kitchen_america", StringComparison.Ordinal));

        // What was downloaded once stays, and waits for no server that has fallen silent.
        using var end = new ManualResetEventSlim();
        _server.Files.Locate = _ => end.Wait(TimeSpan.FromMinutes(1)) ? "nothing" : "";
        Start();
        Until("HideButton");
        end.Set();
    }

    [Fact]
    public void A_game_begins_with_the_newest_configs()
    {
        _server.Files.Locate = Server.ContentFolder.Locate;
        Start();
        Until(static () => GameState.SafeInstance != null);
        Assert.True(FarmContext.Instance.ConfigsLoader.HasConfigInSave<DefsConfig>());
    }
}
