/*
 * Checks that the analytics events for the start and the win of an endless level carry the same
 * level numbers. The game is taken past its last regular level, one level is entered and won by a
 * cheat, and the two events are compared as text.
 */
using QN.Analytics;

namespace Tillory.Tests;

public class EndlessLevelTests
{
    /// <summary>By the time a win is told, the player's progress stands at the next level.</summary>
    [Fact]
    public void The_win_of_an_endless_level_is_told_with_the_numbers_of_its_start()
    {
        using MakersGame game = MakersGame.OpenMenu();
        game.Finish(static () => CheatHelper.GoToLevel(GameState.Instance.FarmController.GetLastLevelId().GlobalIndex, upload: false));
        CheatHelper.SkipLevels(2);
        List<IAnalyticsEvent> told = [];
        // Subscribed before the level is entered, or its start event would be missed.
        EventManager.Subscribe<IAnalyticsEvent>(this, told.Add);
        game.EnterLevel();
        MainThread.Post(static () => Scenes.Find<FarmStarter>()!.Level.FarmManager.CheatWinLevel());
        game.Wait(1);
        Assert.Equal(Describe("endless_event_level_start"), Describe("endless_event_level_won"));

        string Describe(string name)
        {
            // Single requires that each event was sent exactly once.
            Dictionary<string, object?> properties = Assert.Single(told, told => told.EventName == name).EventProperties!;
            return string.Join(' ', from key in (string[])["level_block", "endless_event_farm_number", "endless_event_level_number", "infinity_level_number", "level_number"]
                select $"{key} {properties[key]}");
        }
    }
}
