using QN.Api;

namespace Tillory.Tests;

public sealed class ApiSettingsTests : WorldTest
{
    private static readonly Dictionary<string, ApiSetup> Setups = new()
    {
        ["prod"] = new(new Dictionary<string, string> { ["shop"] = "https://shop" }, new HashSet<string>()),
        ["test"] = new(new Dictionary<string, string> { ["shop"] = "https://test.shop" }, new HashSet<string> { "prod", "local" }),
        ["local"] = new(new Dictionary<string, string> { ["shop"] = "http://localhost" }, new HashSet<string> { "test" }),
    };

    [Fact]
    public void A_mode_is_left_only_for_those_it_names_and_the_choice_outlives_the_game()
    {
        ProjectContextResolver.DeviceStorage.DeleteAll();
        var settings = new ApiSettings("test", Setups) { CurrentMode = "unknown" };
        Assert.Equal(("https://test.shop", ""), (settings.GetBaseUrl("shop"), settings.GetBaseUrl("bank")));
        settings.CurrentMode = "local";
        Assert.Equal("http://localhost", new ApiSettings("test", Setups).GetBaseUrl("shop"));
        Assert.Equal("New Api Mode is 'local'\n'shop' => 'http://localhost'\n", Log.Records[^1].Text);
        Assert.Equal("https://shop", new ApiSettings("prod", Setups) { CurrentMode = "local" }.GetBaseUrl("shop"));
    }
}
