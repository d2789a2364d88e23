namespace Tillory.Core.Controller.State;

/// <summary>The player's lives, and the times that bring more or end a time without end.</summary>
public sealed class LivesControllerState : XmlNodeSerializable<LivesControllerState>
{
    /// <summary>-1 until the game has decided how many a player begins with.</summary>
    [Saved("lives")] public int Lives { get; set; } = -1;

    /// <summary>A level has taken its lives and is not over.</summary>
    [Saved("level_paid", SkipDefault = true)] public bool IsLevelPaid { get; set; }

    /// <summary>When the next lives come; the smallest date when none are on their way.</summary>
    [Saved("delivery_finish_time")] public DateTime LivesDeliveryFinishTime { get; set; }

    [Saved("unlimited_finish_time")] public DateTime UnlimitedLivesFinishTime { get; set; }

    /// <summary>False for an old save: then the three values below tell what the two times above must be.</summary>
    [Saved("migrated_0200")] public bool Migrated0200 { get; set; } = true;

    [Loaded("last_time")] public DateTime LegacyLastTimerStart { get; private set; }
    public DateTime LegacyUnlimitedStartTime => LegacyUnlimitedLives.Start;
    public TimeDelta LegacyUnlimitedLivesDuration => LegacyUnlimitedLives.Duration;

    [Loaded("unlimited_lives")] private OldUnlimitedLives LegacyUnlimitedLives { get; set; } = new();

    public void OnLoaded()
    {
        if (!Migrated0200) LivesDeliveryFinishTime = UnlimitedLivesFinishTime = DateTime.MinValue;
    }

    private sealed class OldUnlimitedLives : XmlNodeSerializable<OldUnlimitedLives>
    {
        [Loaded("start")] public DateTime Start { get; init; }
        [Loaded("duration")] public TimeDelta Duration { get; init; }
    }
}
