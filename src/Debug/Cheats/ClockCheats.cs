/*
 * Shifts the game's time by an offset kept in the save: the larger units are multiplied down to
 * seconds, and the property's setter stores the sum and saves at once.
 */
namespace Tillory.Cheats;

/// <summary>Any day: all times of the game can be moved.</summary>
public static class ClockCheats
{
    extension(TimeController time)
    {
        public float TimeCheatOffsetInSeconds
        {
            get => time.Saved.TimeCheatOffset.Sec;
            set
            {
                time.Saved.TimeCheatOffset = TimeDelta.FromSec(value);
                time.Owner.Save();
            }
        }

        public void CheatAddSeconds(int seconds) => time.TimeCheatOffsetInSeconds += seconds;

        public void CheatAddMinutes(int minutes) => time.CheatAddSeconds(minutes * 60);

        public void CheatAddHours(int hours) => time.CheatAddMinutes(hours * 60);

        // Two days go down as 48 hours, 2880 minutes and 172800 seconds, added in one save.
        public void CheatAddDays(int days) => time.CheatAddHours(days * 24);

        public void ResetTimeOffset() => time.TimeCheatOffsetInSeconds = 0;
    }
}
