/*
 * Checks how suns are turned into soft currency in the event that follows the last regular level.
 * A test embeds its configs first, opens the game, plays until the event is active, adds suns and
 * opens again, because what was reached is paid while the game opens. All state hangs on
 * GameState.Instance, so Suns looks the controller up anew each time it is read.
 */
using Tillory.Tests.Economy;

namespace Tillory.Tests.LiveEvents;

/// <summary>A player who has won both farms. A chest takes 10, 20 and 30 suns, the next one half as many more.</summary>
public sealed class SunTests : EconomyTest
{
    private const string Stages = "<stages><stage suns='10'/><stage suns='20'/><stage suns='30'/></stages>";
    private const string Chests = "<pumpkins><pumpkin><reward soft='1'/><reward soft='10'/><reward soft='100'/></pumpkin></pumpkins>";

    private static EndlessGameplayController Suns => GameState.Instance.EndlessGameplayController;

    /// <summary>Whatever is reached and was not shown is paid with the next start.</summary>
    [Theory]
    [InlineData(9, 0, "0 in 0")]
    [InlineData(25, 11, "2 in 0")]
    [InlineData(30, 111, "0 in 1")]
    // 15 for the first stage of the second chest.
    [InlineData(45, 112, "1 in 1")]
    public void Reached_stages_are_paid_once(int suns, int soft, string place)
    {
        Finish();
        // Read after Finish, so that whatever the levels have earned stays out of the difference.
        int before = GameState.Instance.BalanceController.Soft;
        Suns.AddSuns(suns);
        Assert.Equal(soft > 0, Suns.CanAdvance);
        // The second start must find the same balance and place as the first, or something is paid
        // twice. With 45 suns, 30 complete the first chest for 1 + 10 + 100, and the other 15
        // reach a stage of 10 × 1.5 for 1 more: 112.
        for (int i = 0; i < 2; i++)
        {
            Open();
            // A place that ends in 1 has one chest completed. The window is wanted after the start
            // that completes it, and no longer after the next.
            Assert.Equal(i == 0 && place.EndsWith('1'), Suns.NeedShowEventInProgressWindowAfterAdvance);
            Assert.Equal((soft, place), (GameState.Instance.BalanceController.Soft - before, $"{Suns.CurStageIndex} in {Suns.PumpkinsCompleted}"));
        }
    }

    /// <summary>The event has ended, or there is a new farm to win: what was reached is paid, and whoever has taken part gets a gift.</summary>
    [Theory]
    [InlineData(0, false, false, 0)]
    [InlineData(12, false, true, 1)]
    [InlineData(12, true, true, 1)]
    public void The_end_pays_what_was_reached(int suns, bool hasNewFarm, bool hasGift, int soft)
    {
        Finish();
        int before = GameState.Instance.BalanceController.Soft;
        Suns.AddSuns(suns);
        if (hasNewFarm) EmbedSuns(Stages + Chests, "<farm name='Beach'/>");
        else Clock.Now += TimeSpan.FromDays(40);
        Open();
        Assert.Equal((false, true, hasGift), (Suns.IsActive, Suns.NeedShowEventFinishedWindow, Suns.NeedGiveEventFinishedReward));
        // 12 suns reach the stage at 10, which is worth 1. The finish reward of 1000 is announced
        // by the flag above but is not in the balance yet.
        Assert.Equal(soft, GameState.Instance.BalanceController.Soft - before);
        Suns.OnFinishedWindowShown();
        Open();
        Assert.False(Suns.NeedShowEventFinishedWindow);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(40, false)]
    public void The_event_begins_when_the_server_has_told_that_it_is_not_over(int days, bool isActive)
    {
        using var settings = new CloudSettings("http://127.0.0.1:1");
        EmbedSuns(Stages + Chests);
        GameState state = Open();
        while (!Suns.IsEndless) Play(state);
        // The day comes from the login; Clock is not moved in this test.
        LogIn(Noon.AddDays(days));
        Assert.Equal(isActive, Suns.IsActive);
    }

    [Theory]
    [InlineData("", Chests)]
    [InlineData(Stages, "")]
    [InlineData("<stages><stage suns='0'/></stages>", Chests)]
    public void A_config_without_chests_brings_nothing(string stages, string chests)
    {
        Finish(stages + chests);
        Suns.AddSuns(50);
        Open();
        // Exactly 50: the suns are kept though nothing can be bought with them, and the levels
        // played in Finish have added none.
        Assert.Equal((50, false), (Suns.Suns, Suns.CanAdvance));
        Assert.NotEmpty(Log.Records);
    }

    private static void EmbedSuns(string chests, string newFarm = "") => EmbedGame(more:
    [
        ("Configs/Main/FarmsConfig", $"<root><farms><farm name='America'/><farm name='Sunny'/>{newFarm}</farms></root>"),
        ("Configs/Balance/FarmConfig_Beach", "<root><farm name='Beach'><common cat_appear_chance='50'/><upgrades/></farm></root>"),
        ("Configs/Balance/FarmLevelsConfig_Beach", "<root><levels><level><target type='Points' count='9'/></level></levels></root>"),
        ("Configs/Endless/EndlessConfig", $"""
            <root><common suns_per_level='5' stages_finish_mult='1.5' event_end_date='2026-06-04' time_to_not_start_event='3d'/>
              <finish_reward soft='1000'/><farms><farm value='America'/><farm value='Sunny'/></farms>{chests}</root>
            """),
    ]);

    private void Finish(string chests = Stages + Chests)
    {
        EmbedSuns(chests);
        GameState state = Open();
        while (!state.ProgressController.IsLastRegularLevelWon) Play(state);
        Assert.True(Suns.IsActive);
    }
}
