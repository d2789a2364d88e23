namespace Tillory.Tests;

/// <summary>The game ends at any frame while something is handed over. After the next start the player has it, once.</summary>
public sealed class KillTests
{
    private const string Gift = """
        <strike_event><active_state id="road" level_index="8" finish_reason="2" finish_window_shown="true" need_claim_reward="true"><saved_reward soft="1500"/></active_state></strike_event>
        """;

    /// <param name="progress">Empty when everything is won.</param>
    /// <param name="button">Leads to it from the menu. Empty when it comes by itself.</param>
    [Theory]
    [InlineData("the gift of a road", "farm='America' level='20'", Gift, "", 1500)]
    [InlineData("a full chest", "", "", "Suns", 500)]
    [InlineData("the present of a film", "farm='America' level='20'", "", "Films", 30)]
    public void Whatever_is_given_comes_once(string what, string progress, string more, string button, int soft)
    {
        string first = $"""<root client="35000017" version="25"><progress {(progress.Length > 0 ? progress : PlayedGame.Won)}/><comics shown="true"/><balance soft="500"/>{MenuGame.Learned}{MenuGame.Stories}{more}</root>""";
        // As the file was after every frame. Most frames change nothing.
        var saves = new HashSet<string>();
        using (PlayedGame game = Open(first))
        {
            if (button.Length > 0) Clear(game);
            if (button == "Suns") game.State.EndlessGameplayController.AddSuns(110);
            var film = new TestAds();
            game.State.AdvertisementController.ActiveProvider = film;
            if (button.Length > 0) game.Press(button);
            if (button == "Films") Watch(game);
            for (int frame = 0; frame < 1200; frame++)
            {
                if (film.IsShowingAd && frame == 100) TestAds.See();
                if (film.IsShowingAd && frame == 200) film.End();
                saves.Add(File.ReadAllText(Path.Combine(game.Data, "save.xml")));
                if (frame % 100 == 99 && game.Windows.CurrentWindow?.Window is RewardWindow reward) reward.OnBackButtonPressed();
                game.Game.Step();
            }
            Assert.Equal((what, 500 + soft), (what, game.State.BalanceController.Soft));
            Assert.Empty(game.Errors);
        }
        Assert.True(saves.Count > 1, $"{saves.Count} saves");
        foreach (string save in saves)
        {
            using PlayedGame game = Open(save);
            Clear(game);
            // Whoever did not see the film to its end gets no present, and can watch it again.
            int due = button == "Films" && game.State.AdvertisementController.MetaAdvertisementCurStepIndex == 0 ? 0 : soft;
            Assert.Equal((what, 500 + due), (what, game.State.BalanceController.Soft));
        }
    }

    [Fact]
    public void Hearts_for_a_film_survive_a_game_that_ends_on_its_last_picture()
    {
        string save = $"""<root client="35000017" version="25"><progress farm="America" level="20"/><comics shown="true"/><lives lives="2" delivery_finish_time="1777897500"/>{MenuGame.Learned}{MenuGame.Stories}</root>""";
        using (PlayedGame game = Open(save))
        {
            Clear(game);
            game.State.AdvertisementController.ActiveProvider = new TestAds();
            game.Press("AddLives");
            game.Wait(1);
            game.Press("Watch");
            Assert.Equal(2, game.State.LivesController.Lives);
            TestAds.See();
            game.State.FinishSaving();
            save = File.ReadAllText(Path.Combine(game.Data, "save.xml"));
        }
        using PlayedGame next = Open(save);
        Assert.Equal(2 + next.State.LivesController.LivesRestoreByAd, next.State.LivesController.Lives);
    }

    private static PlayedGame Open(string save)
    {
        var game = new PlayedGame();
        File.WriteAllText(Path.Combine(game.Data, "save.xml"), save);
        game.Start();
        game.Until("PlayButton");
        return game;
    }

    private static void Watch(PlayedGame game)
    {
        game.Wait(1);
        game.Press("Watch");
    }

    /// <summary>Answers what the menu has to say.</summary>
    private static void Clear(PlayedGame game)
    {
        game.Wait(1);
        for (int windows = 0; game.Windows.HasWindows && windows < 20; windows++)
        {
            game.Windows.TryToHideByBackButton();
            game.Wait(1.5f);
        }
    }
}
