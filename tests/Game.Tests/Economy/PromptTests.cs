using Tillory.MainMenu;

namespace Tillory.Tests.Economy;

public sealed class PromptTests : EconomyTest
{
    [Theory]
    // The next farm, where the player will be asked again, must be 30 levels away.
    [InlineData("America", 9, 39, "<add_show level='9'/>", true)]
    [InlineData("America", 9, 38, "<add_show level='9'/>", false)]
    [InlineData("America", 9, 38, "<add_show level='9'/><ignore_farm value='America'/>", true)]
    [InlineData("America", 8, 50, "<add_show level='9'/>", false)]
    [InlineData("America", 9, 50, "<add_show level='9'/><add_show level='3'/>", false)]
    [InlineData("Sunny", 0, 3, "", true)]
    [InlineData("Sunny", 0, 3, "<ignore_farm value='America'/>", false)]
    public void The_player_is_asked_for_a_rating_once_and_not_too_often(string farm, int level, int americanLevels, string shows, bool isAsked)
    {
        RateMeController rateMe = OpenAt(farm, level, $"<rate_me show_after_farm='true'>{shows}</rate_me>", americanLevels).RateMeController;
        Assert.Equal(isAsked, rateMe.TryStartShow());
        if (!isAsked) return;
        Assert.Equal(farm == "Sunny", rateMe.CanStop);
        rateMe.SetShown();
        Assert.False(rateMe.TryStartShow());
        Assert.False(Open().RateMeController.TryStartShow());
    }

    [Theory]
    [InlineData("<rate_me stop='true'/>")]
    [InlineData("<rate_me skip='true'/>")]
    [InlineData("<advertisement><total_watched_by_type name='Interstitial' value='1'/></advertisement>")]
    public void Whoever_wants_no_questions_or_had_to_watch_an_ad_is_not_asked(string saved) =>
        Assert.False(OpenAt("Sunny", 0, "<rate_me show_after_farm='true'><add_show level='1'/></rate_me>", 3, saved).RateMeController.TryStartShow());

    [Fact]
    public void A_survey_is_offered_once_to_the_players_it_is_for()
    {
        GameState state = OpenAt("America", 2, """
            <interviews><interview id='off' level='-1'/><interview id='later' level='3'/><interview id='abroad' level='1' countries='de,fr'/><interview id='all' level='2'/></interviews>
            """, 9);
        Assert.Equal("all", Offer());
        state.GeoInformationController.UserCountryCode = "fr";
        Assert.Equal("abroad", Offer());
        state.InterviewController.MarkInterviewPassed(state.InterviewController.GetCurrentInterview(state.ProgressController.NextRegularLevelId)!);
        Assert.Equal("all", Offer());
        state = Open();
        Assert.Equal("all", Offer());

        string? Offer() => state.InterviewController.GetCurrentInterview(state.ProgressController.NextRegularLevelId)?.Id;
    }

    /// <summary>A letter tells what support would ask first. Where nobody would read it, none is opened.</summary>
    [Theory]
    [InlineData("help@example.org", true)]
    [InlineData("", false)]
    public void Whoever_has_something_to_say_writes_a_letter(string support, bool isThere)
    {
        Environment.SetEnvironmentVariable("TILLORY_SupportEmail", support);
        GameState state = OpenAt("America", 2, "", 3);
        string? opened = null;
        Links.Opener = link => opened = Uri.UnescapeDataString(link.AbsoluteUri);
        Assert.Equal((isThere, isThere), (CustomerSupport.IsThere, state.HelpshiftController.ShowConversation() || CustomerSupport.TryWriteLetter(state)));
        Assert.Equal(isThere ? $"mailto:{support}?subject=Tillory: (v{ProjectContextResolver.Version.ClientVerString}),(cv),(L2)" : null, opened);
        Environment.SetEnvironmentVariable("TILLORY_SupportEmail", null);
    }

    private GameState OpenAt(string farm, int level, string defs, int americanLevels, string saved = "")
    {
        EmbedGame(Lives + defs, americanLevels: americanLevels, feature: FeatureNames.RateMe);
        File.WriteAllText(PathOf("save.xml"), $"<root client='35000017' version='25'><progress farm='{farm}' level='{level}'/>{saved}</root>");
        return Open();
    }
}
