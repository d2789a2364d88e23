namespace Tillory.Behaviour.Gameplay;

/// <summary>Sets a machine up as good as the player has made it: how fast it is, how much fits in, and how it looks.</summary>
public sealed class UpgradeMachine : BaseFarmComponent
{
    public enum PlacesActivationMode
    {
        /// <summary>The first places are shown, as many as there are.</summary>
        ActivateAll = 0,

        /// <summary>Only the last of them is: each stands for one number of places.</summary>
        ActivateOne = 1,
    }

    [FarmUpgradeType] public required string UpgradeName { get; init; }

    /// <summary>No booster makes this machine faster.</summary>
    public bool IgnoreInstantCooking { get; init; }

    /// <summary>Looks for machines that get faster and larger, from slow to fast.</summary>
    public List<MachineTimeLevel> MachineTimeLevels { get; init; } = [];

    /// <summary>Looks for all others, one for each level.</summary>
    public List<Node> Levels { get; init; } = [];

    public PlacesActivationMode ActivationMode { get; init; }
    public List<Node> Places { get; init; } = [];

    /// <summary>Shown where a place is missing, each for the place of the same number.</summary>
    public List<Node> ClosedPlaces { get; init; } = [];

    public List<Node> LockedMachineObjects { get; init; } = [];
    public List<Node> UnlockedMachineObjects { get; init; } = [];

    public TimeDelta CookingTime { get; private set; }

    /// <summary>Zero when nothing burns here.</summary>
    public TimeDelta OvercookTime { get; private set; }

    /// <summary>In this level the machine works by itself.</summary>
    public bool IsBoosterTractorAffected { get; private set; }

    protected override bool HighInitPriority => true;

    public override void CheckDescription()
    {
        if (MachineTimeLevels.Count > 0 && Levels.Count > 0) Log.TraceError(FarmLogTag.Behaviour, this, "UpgradeMachine: wrong description");
    }

    protected override void InitInternal(Level level)
    {
        BaseCurLevelInfoProvider provider = level.CurLevelInfoProvider;
        int upgradeLevel = provider.GetCurUpgradeLevel(UpgradeName);
        bool isUnlocked = upgradeLevel >= 0;
        Show(LockedMachineObjects, !isUnlocked);
        Show(UnlockedMachineObjects, isUnlocked);
        ShowLook(provider.GetUpgradeInfo(UpgradeName), upgradeLevel);
        if (!isUnlocked)
        {
            ShowPlaces(0);
            return;
        }
        UpgradeLevelInfo? info = provider.GetUpgradeLevelInfo(UpgradeName, upgradeLevel);
        SetTimes(provider, info);
        if (info != null) ShowPlaces(info.Places);
        else if (Places.Count > 0)
            Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "Unsupported scenario: levelInfo is null when Places.Count > 0 ('{0}')", Places.Count);
    }

    private static void Show(IEnumerable<Node> objects, bool isShown)
    {
        foreach (Node item in objects) item.Active = isShown;
    }

    private void SetTimes(BaseCurLevelInfoProvider level, UpgradeLevelInfo? info)
    {
        CookingTime = level.IsCookingInstant && !IgnoreInstantCooking ? level.InstantCookingMachineTime : info?.Time ?? TimeDelta.Zero;
        OvercookTime = info?.OvercookTime ?? TimeDelta.Zero;
        IsBoosterTractorAffected = level.MachinesWorkAlone
            && (level.GetUpgradeInfo(UpgradeName) is { IsAffectedByBoosterTractor: true } || info is { IsAffectedByBoosterShield: true });
    }

    private void ShowLook(UpgradeInfo? upgrade, int upgradeLevel)
    {
        foreach (MachinePlaceLevel look in MachineTimeLevels.SelectMany(static level => level.PlaceLevels)) Show(look.LevelObjects, false);
        Show(Levels, false);
        if (upgradeLevel < 0) return;
        if (MachineTimeLevels.Count == 0)
        {
            if (Levels.Count > 0) Levels[Math.Min(upgradeLevel, Levels.Count - 1)].Active = true;
        }
        else if (upgrade != null && MachineUpgradeHelper.TryGetMachineLevels(upgrade, upgradeLevel, out int timeLevel, out int places))
        {
            foreach (MachinePlaceLevel look in MachineTimeLevels.FindByClampIndex(timeLevel).PlaceLevels)
                if (look.AnyPlaces || look.Places == places) Show(look.LevelObjects, true);
        }
    }

    private void ShowPlaces(int count)
    {
        for (int i = 0; i < Places.Count; i++)
        {
            bool isOpen = ActivationMode == PlacesActivationMode.ActivateAll ? i < count : i + 1 == count;
            Places[i].Active = isOpen;
            if (i < ClosedPlaces.Count) ClosedPlaces[i].Active = !isOpen;
        }
    }
}

/// <summary>How a machine looks once it has become faster so many times.</summary>
public sealed class MachineTimeLevel
{
    public List<MachinePlaceLevel> PlaceLevels { get; init; } = [];
}

/// <summary>What is shown while a machine has so many places.</summary>
public sealed class MachinePlaceLevel
{
    public int Places { get; init; }

    /// <summary>However many places there are.</summary>
    public bool AnyPlaces { get; init; }

    public List<Node> LevelObjects { get; init; } = [];
}
