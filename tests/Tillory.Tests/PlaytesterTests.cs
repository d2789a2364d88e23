namespace Tillory.Tests;

public sealed class PlaytesterTests
{
    /// <summary>A sample of what "tools/Balance table America" measures for all forty levels and a hundred players of each kind.</summary>
    [Fact]
    public void A_casual_player_gets_through_the_first_levels_at_the_first_try()
    {
        using var campaign = new Campaign(Habits.Casual, 5);
        Play[] plays = [.. campaign.Run("America", 6, 1)];
        Assert.Equal([0, 1, 2, 3, 4, 5], plays.Select(static play => play.Level));
        Assert.All(plays, static play => Assert.True(play is { IsWon: true, Tries: 1, Seconds: > 50 and < 180 }));
        Assert.Empty(campaign.Errors);
    }
}
