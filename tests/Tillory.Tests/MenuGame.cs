namespace Tillory.Tests;

/// <summary>The game, opened in its menu by a player who has come as far as a test wants, and needs no lessons.</summary>
internal sealed class MenuGame : PlayedGame
{
    /// <summary>All of them are told.</summary>
    public const string Stories = """<story><finished index="3"/><finished index="6"/><finished index="15"/><finished index="22"/><finished index="28"/><finished index="34"/><finished index="40"/></story>""";

    /// <summary>Part of the saved game of players who know the town.</summary>
    public const string Learned = """
        <tutorials><tutorial name="MetaMainHouseRestoration" value="true"/><tutorial name="MetaMarketBuilding" value="true"/></tutorials>
        """;

    /// <param name="progress">Attributes of the saved progress.</param>
    /// <param name="more">More of the saved game.</param>
    public MenuGame(string progress, string more = "")
    {
        File.WriteAllText(Path.Combine(Data, "save.xml"),
            $"""<root client="35000017" version="25"><progress {progress}/><comics shown="true"/>{Learned}{Stories}{more}</root>""");
        Start();
        Until("PlayButton");
        State.DefsController.SetFeatureOverride(FeatureNames.Tutorials, false);
        Wait(1);
        Windows.HideAllWindows(force: true); // what the menu had to say first
    }

    /// <summary>The player has watched so many films today.</summary>
    public void CountFilms(int films)
    {
        long today = new DateTimeOffset(State.TimeController.InterpolatedTime.Date, TimeSpan.Zero).ToUnixTimeSeconds();
        string entries = string.Join(',', Enumerable.Repeat("{}", films));
        State.AdvertisementController.AdSystem.LoadGlobalState(
            $$"""{"CurrentDay":{{today}},"RewardedHistory":{"CurrentDayEntries":[{{entries}}] } }""");
    }

    /// <summary>Presses it, and gives a window time to come or go.</summary>
    public override void Press(string name)
    {
        base.Press(name);
        Wait(.6f);
    }
}
