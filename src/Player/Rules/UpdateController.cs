namespace Tillory.Core.Controller;

/// <summary>Notices that the game was updated, and keeps what players get for that until the main menu hands it out.</summary>
public sealed class UpdateController(ISavedGame owner, DefsController defs) : RecordController<UpdateControllerState>(owner)
{
    public override string Name => "update";

    /// <summary>The version that the player last started: "0.35.0".</summary>
    public string LastVersion => Saved.LastVersion;

    public bool HavePendingReward => Saved.HavePendingReward;

    /// <summary>The group of players who came from the same versions with the last update. Empty for none.</summary>
    public string MigrationCohort => Saved.MigrationCohort;

    public NewCurrencyConversionInfo NewCurrencyConversionInfo => Saved.NewCurrencyConversionInfo;

    public override void PostLoad()
    {
        string version = ProjectContextResolver.Version.ClientShortVerString;
        if (version == LastVersion) return;
        if (LastVersion.Length > 0)
        {
            Saved.MigrationCohort = FindCohort(LastVersion);
            Saved.HavePendingReward = FindReward() != null;
        }
        Saved.LastVersion = version;
        Owner.Save();
    }

    public RewardInfo? GetPendingReward()
    {
        if (!HavePendingReward)
        {
            Log.TraceError(FarmLogTag.State, "No update reward pending");
            return null;
        }
        RewardInfo? reward = FindReward();
        if (reward == null)
            Log.TraceErrorFormat(FarmLogTag.State,
                "UpdateController.GetPendingReward: can't find update reward info for migration cohort '{0}'", MigrationCohort);
        else if (reward.IsEmpty)
            Log.TraceErrorFormat(FarmLogTag.State,
                "UpdateController.GetPendingReward: update reward info for migration cohort '{0}' is empty", MigrationCohort);
        return reward;
    }

    public void ResetPendingReward()
    {
        if (!HavePendingReward)
        {
            Log.TraceError(FarmLogTag.State, "HavePendingReward flag is already false");
            return;
        }
        Saved.HavePendingReward = false;
        Owner.Save();
    }

    /// <summary>What the player's old money is worth. Null when there was none, or when it has been paid out.</summary>
    public RewardInfo? GetNewCurrencyConversionReward() =>
        NewCurrencyConversionInfo.NewCurrencyAmount >= 1 ? new RewardInfo { Soft = NewCurrencyConversionInfo.NewCurrencyAmount } : null;

    public void ResetNewCurrencyConversionInfo()
    {
        Saved.NewCurrencyConversionInfo = new NewCurrencyConversionInfo();
        Owner.Save();
    }

    private RewardInfo? FindReward() =>
        MigrationCohort.Length == 0 ? null : defs.UpdateInfo.RewardInfos.Find(reward => reward.Cohort == MigrationCohort)?.RewardInfo;

    /// <summary>A text that is not a version lies between no others, and nothing lies between such texts.</summary>
    private string FindCohort(string version) =>
        ReadNumbers(version) is { } from ? defs.UpdateInfo.SegmentInfos.Find(segment => IsWithin(from, segment))?.Cohort ?? "" : "";

    private static bool IsWithin((int, int, int) version, UpdateSegmentInfo segment) =>
        ReadNumbers(segment.MinVersion) is { } min && ReadNumbers(segment.MaxVersion) is { } max && min.CompareTo(version) <= 0 && version.CompareTo(max) <= 0;

    // Not packed into one number, which would have no room for a bound such as 99.0.0.
    private static (int, int, int)? ReadNumbers(string version) => VersionInfo.FromString(version) is { } read ? (read.Major, read.Minor, read.Revision) : null;
}
