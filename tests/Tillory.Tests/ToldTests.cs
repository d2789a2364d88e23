using System.Text.Json;
using Tillory.Server;
using Tillory.Server.Ads;

namespace Tillory.Tests;

/// <summary>What the makers hear of a player, with an ad network and analytics.</summary>
public sealed class ToldTests : PlayedGame
{
    private readonly LocalServer _server = LocalServer.Start(ContentFolder()).Result;
    private readonly string[] _settings;

    public ToldTests()
    {
        Pace = 5;
        _server.Services.Insert(0, new AdService(Path.Combine(ContentFolder(), "configs", "ad_network")));
        _settings = [.. ServerKeys.Open(Path.Combine(Data, "server")).Settings(_server.Address)
            .Where(static setting => setting.Contains("_Ad") || setting.Contains("Analytics"))];
        foreach (string setting in _settings) Environment.SetEnvironmentVariable(setting[..setting.IndexOf('=')], setting[(setting.IndexOf('=') + 1)..]);
    }

    public override void Dispose()
    {
        foreach (string setting in _settings) Environment.SetEnvironmentVariable(setting[..setting.IndexOf('=')], null);
        base.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void Whoever_wants_to_buy_something_is_known_by_the_address_that_the_ad_network_has_found_out()
    {
        File.WriteAllText(Path.Combine(Data, "save.xml"),
            $"""<root client="35000017" version="25"><progress farm="America" level="3"/><comics shown="true"/>{MenuGame.Learned}{MenuGame.Stories}</root>""");
        Start();
        Until("PlayButton");
        State.DefsController.SetFeatureOverride(FeatureNames.AdNetwork, true);
        Assert.False(FarmContext.Instance.AdSystem.IsAdNetworkReadyToUse);   // it begins with the first question
        for (int frame = 0; frame < 2000 && !_server.Answers.Any(static answer => answer.Path == "ads/ip"); frame++, Thread.Sleep(Pace)) Game.Step();
        for (int frame = 0; frame < 20; frame++, Thread.Sleep(Pace)) Game.Step();
        Press("OpenShop");
        Wait(1);
        Press("Gift/Buy");
        JsonElement told = Find("click_buy_button");
        Assert.Equal("127.0.0.1", told.GetProperty("UserProperties").GetProperty("ip").GetString());
        Assert.Equal("SmallShop", told.GetProperty("EventProperties").GetProperty("placement").GetString());
    }

    [Fact]
    public void Who_closes_the_game_in_the_middle_of_a_level_has_left_it()
    {
        Start();
        Until("Skip");
        Press("Skip");
        Until("HideButton");
        World.Quit();
        Assert.Equal("1", Find("level_suspended").GetProperty("EventProperties").GetProperty("farm_level").GetString());
    }

    /// <summary>The one event of that name that waits to be sent.</summary>
    private JsonElement Find(string name) => Directory.GetFiles(Path.Combine(Data, "Analytics", "Cache"))
        .Select(static file => JsonDocument.Parse(File.ReadAllText(file)).RootElement)
        .Single(told => told.GetProperty("EventName").GetString() == name);
}
