namespace Tillory.Tests.Economy;

public sealed class SegmentTests : EconomyTest
{
    [Theory]
    // The player has won one level of the first farm, owns 300 coins, plays in Belarus, in English, and has never paid.
    [InlineData("country_code", "equals", "RU,BY", true)]
    [InlineData("country_code", "equals", "by", false)]
    [InlineData("country_code", "not_equals", "RU,KZ", true)]
    [InlineData("country_code", "greater", "RU", false, "Unsupported check 'Greater' of 'CountryCode'")]
    [InlineData("language", "equals", "English", true)]
    [InlineData("level", "greater_or_equals", "1", true)]
    [InlineData("level", "greater", "1", false)]
    [InlineData("soft", "less_or_equals", "300", true)]
    [InlineData("soft", "less", "300", false)]
    [InlineData("soft", "not_equals", "100,300", false)]
    [InlineData("soft", "greater", "1,2", false, "Unsupported test value split length '2'")]
    [InlineData("soft", "equals", "300,many", false, "Can't parse to int test value part 'many'")]
    [InlineData("soft", "not_equals", "", false, "Test value split is empty")]
    [InlineData("payer", "equals", "FALSE", true)]
    [InlineData("payer", "not_equals", "false", false)]
    [InlineData("payer", "equals", "no", false, "Can't parse to bool test value 'no'")]
    [InlineData("days_since_last_purchase", "greater", "30", true)]
    [InlineData("total_purchase", "equals", "0", true)]
    [InlineData("made_purchase", "not_equals", "coins", false)]
    // Two and a half days round to the even neighbour, and so do three and a half.
    [InlineData("total_days_in_game", "equals", "2", true, null, "216000")]
    [InlineData("total_days_in_game", "equals", "4", true, null, "302400")]
    public void A_player_is_in_a_segment_when_its_condition_holds(string parameter, string check, string value, bool isIn,
        string? error = null, string secondsPlayed = "0")
    {
        EmbedGame(more: ("Configs/Main/SegmentationConfig", $"""
            <root>
              <segment name='All'/>
              <segment name='Some'><condition parameter='{parameter}' check='{check}' test_value='{value}'/></segment>
              <segment name='None'><condition parameter='soft' check='equals' test_value='300'/><condition parameter='soft' check='equals' test_value='1'/></segment>
            </root>
            """));
        GameState state = Open();
        state.GeoInformationController.UserCountryCode = "BY";
        Play(state);
        File.WriteAllText(PathOf("save.xml"),
            File.ReadAllText(PathOf("save.xml")).Replace("total_time_in_game=\"0\"", $"total_time_in_game=\"{secondsPlayed}\""));

        state = Open();
        Assert.Equal(isIn, state.SegmentationController.PlayerHasSegment("Some"));
        Assert.Equal(isIn ? ["All", "Some"] : ["All"], state.SegmentationController.AllSavedSegments);
        Assert.All(Log.Records, record => Assert.Equal(error, record.Text));
        Assert.Equal(error != null, Log.Records.Count > 0);
    }

    /// <summary>The player closes the game, and a reload in the middle of the next visit changes nothing.</summary>
    [Theory]
    [InlineData(60, false)]
    [InlineData(61, true)]
    public void Whoever_was_away_for_days_is_back_again(int hours, bool isBack)
    {
        EmbedGame(more: ("Configs/Main/SegmentationConfig",
            "<root><segment name='Back'><condition parameter='days_since_last_session' check='greater_or_equals' test_value='3'/></segment></root>"));
        Open();
        Clock.Now += TimeSpan.FromDays(9);
        Step();
        GamePauseWatcher.Instance.OnQuit.Fire();
        Clock.Now += TimeSpan.FromHours(hours);
        GameState state = Open();
        state.Reload();
        Assert.Equal(isBack, state.SegmentationController.PlayerHasSegment("Back"));
    }
}
