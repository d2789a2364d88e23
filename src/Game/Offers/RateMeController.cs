namespace Tillory.Core.Controller;

/// <summary>
/// Decides when the player is asked to rate the game: once on each new farm, and at some levels.
/// Never close before the next time, and never who has had to watch ads.
/// </summary>
public sealed class RateMeController(ISavedGame owner, DefsController defs, FarmController farm,
    ProgressController progress, AdvertisementController advertisement)
    : RecordController<RateMeControllerState>(owner)
{
    private const int MinDistance = 30, Never = int.MaxValue;

    private string? _curId;

    public override string Name => "rate_me";

    /// <summary>The page on which the player can rate the game.</summary>
    public string RateUrl => defs.StoreUrl;

    /// <summary>The player may say that this was the last time.</summary>
    public bool CanStop { get; private set; }

    public bool IsStopped => Saved.IsStopped;

    private RateMeInfo Info => defs.RateMeInfo;

    private LevelId NextLevel => progress.NextRegularLevelId;

    private int Level => NextLevel.GlobalIndex;

    public override void PostLoad()
    {
        if (!Saved.Skip) return;
        for (int order = farm.GetFarmOrder(NextLevel.FarmName); order >= 0; order--) MarkShown(FarmPrompt(farm.TryGetFarmInfoByIndex(order)!.Name));
        foreach (RateMeAddShowInfo show in Info.AddShowInfos.Where(show => show.Level <= Level)) MarkShown(LevelPrompt(show));
        Saved.Skip = false;
    }

    /// <summary>It is time to ask. Whoever does calls <see cref="SetShown"/>.</summary>
    public bool TryStartShow()
    {
        if (!defs.GetFeature(FeatureNames.RateMe) || IsStopped || progress.IsLastRegularLevelWon || advertisement.AnyInterstitialsWatched) return false;
        if (IsNewFarm(out string farmPrompt))
        {
            _curId = farmPrompt;
            CanStop = true;
        }
        else if (FindLevelShow() is { } show)
        {
            _curId = LevelPrompt(show);
            CanStop = show.CanStop;
        }
        else
        {
            return false;
        }
        return !Info.ShowAfterFarm || Math.Min(GetNextFarmLevel(), FindLevelShow(_curId)?.Level ?? Never) - Level >= MinDistance;
    }

    /// <summary>The player was asked.</summary>
    public void SetShown()
    {
        if (_curId != null) MarkShown(_curId);
        _curId = null;
        CanStop = false;
        Owner.Save();
    }

    /// <summary>The player is not asked again.</summary>
    public void SetStopped()
    {
        if (IsStopped) return;
        Saved.IsStopped = true;
        Owner.Save();
    }

    /// <summary>Counts the question at a level as asked.</summary>
    internal void SkipLevel(LevelId levelId)
    {
        if (Info.AddShowInfos.Find(show => show.Level == levelId.GlobalIndex && !IsShown(LevelPrompt(show))) is not { } found) return;
        MarkShown(LevelPrompt(found));
        Owner.Save();
    }

    private static string FarmPrompt(string farmName) => "_FARM_" + farmName;

    private static string LevelPrompt(RateMeAddShowInfo show) => $"_ADD_{show.Level}";

    private bool IsShown(string id) => Saved.ShownIds.Contains(id);

    private void MarkShown(string id)
    {
        if (!IsShown(id)) Saved.ShownIds.Add(id);
    }

    private bool IsNewFarm(out string prompt)
    {
        prompt = FarmPrompt(NextLevel.FarmName);
        int order = farm.GetFarmOrder(NextLevel.FarmName);
        return Info.ShowAfterFarm && order >= 1 && !IsShown(prompt) && CountsAsFinished(order - 1);
    }

    private bool CountsAsFinished(int farmOrder) => farm.TryGetFarmInfoByIndex(farmOrder) is { } finished && !Info.IgnoreFarmNames.Contains(finished.Name);

    /// <summary>A level that the player has reached, and where nobody has asked yet.</summary>
    private RateMeAddShowInfo? FindLevelShow(string? except = null) =>
        Info.AddShowInfos.Find(show => show.Level <= Level && LevelPrompt(show) != except && !IsShown(LevelPrompt(show)));

    /// <summary>Where the next farm begins on which the player will be asked.</summary>
    private int GetNextFarmLevel()
    {
        for (int order = farm.GetFarmOrder(NextLevel.FarmName) + 1; farm.TryGetFarmInfoByIndex(order) is { } next; order++)
            if (CountsAsFinished(order - 1)) return farm.GetFirstGlobalIndex(next.Name) ?? Never;
        return Never;
    }
}
