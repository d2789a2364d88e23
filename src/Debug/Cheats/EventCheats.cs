namespace Tillory.Cheats;

/// <summary>Takes the player along a road, as often as one likes.</summary>
public static class EventCheats
{
    extension(StrikeEventController road)
    {
        /// <summary>That many levels are won.</summary>
        public void CheatSetWins(int wins)
        {
            if (road.Saved.ActiveEventState is not { } active) return;
            active.LevelIndex = wins;
            road.Owner.Save();
        }

        /// <summary>Every road can be walked again.</summary>
        public void CheatResetCompletedIds()
        {
            road.Saved.FinishedIds.Clear();
            road.Saved.ResetActiveEventState();
            road.Owner.Save();
        }
    }
}
