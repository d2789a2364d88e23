namespace Tillory.Core.Controller;

public sealed partial class BoostersController
{
    /// <summary>A tutorial wants this one to be chosen for the next level.</summary>
    public BoosterType ForceActiveTutorialBoosterType => Saved.ForceActiveTutorialBoosterType;

    public bool IsBoosterUnlocked(BoosterType type) => Saved.IsBoosterUnlocked(type);

    /// <summary>The player has reached the booster's level. Whether it was won does not matter.</summary>
    public bool CanUnlockBooster(BoosterType type)
    {
        if (FindBoosterInfo(type) is not { } info)
        {
            Log.TraceErrorFormat(FarmLogTag.State, "Can't get BoosterInfo for booster type '{0}'", type.ConvertToString());
            return false;
        }
        if (info.UnlockLevel is not { } unlockLevel) return true;
        LevelId next = progress.LevelToPlay;
        return next.FarmName == unlockLevel.FarmName
            ? next.LevelIndex >= unlockLevel.LevelIndex
            : farm.GetFarmOrder(unlockLevel.FarmName) < farm.GetFarmOrder(next.FarmName);
    }

    /// <summary>A new booster comes with a few to try, and with the time without end that was waiting for it.</summary>
    public bool TryUnlockBooster(BoosterType type)
    {
        if (IsBoosterUnlocked(type) || !CanUnlockBooster(type)) return false;
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: false);
        Saved.SetBoosterUnlocked(type, true);
        AddBooster(type, FindBoosterInfo(type)!.InitAmount, "booster_unlocked");
        while (Saved.TryGetDelayedUnlimitedBoosterTime(type, out TimeDelta duration, out string source))
        {
            Saved.RemoveDelayedUnlimitedBoosterState(type);
            AddUnlimitedBooster(type, duration, source);
        }
        return true;
    }

    /// <summary>Unlocks whatever the player has reached.</summary>
    public void CheckUnlockBoosters()
    {
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: false);
        foreach (BoosterType type in GetBoosterInfos().Select(static info => info.BoosterType))
        {
            TryUnlockBooster(type);
            if (IsBoosterUnlocked(type) && !IsBoosterShownInMenu(type)) SetBoosterShownInMenu(type);
        }
    }

    /// <summary>The level from which on the booster is there, as the player counts them: from 1 through all farms.</summary>
    public int GetUnlockLevelNumber(BoosterType type) => (FindBoosterInfo(type)?.UnlockLevel?.GlobalIndex ?? 0) + 1;

    public bool IsBoosterUnlockLevel(BoosterType type, LevelId levelId)
    {
        if (!levelId.IsRegular) return false;
        if (FindBoosterInfo(type) is { } info) return levelId == info.UnlockLevel;
        Log.TraceErrorFormat(FarmLogTag.State, "BoostersController.IsBoosterUnlockLevel: can't get BoosterInfo for booster type '{0}'", type.ConvertToString());
        return false;
    }

    public bool IsBoosterShownInMenu(BoosterType type) => Saved.IsBoosterShownInMenu(type);

    public void SetBoosterShownInMenu(BoosterType type)
    {
        if (!IsBoosterUnlocked(type))
        {
            Log.TraceErrorFormat(FarmLogTag.State, "Can't set booster '{0}' shown in menu - booster is locked", type.ConvertToString());
            return;
        }
        if (IsBoosterShownInMenu(type))
        {
            Log.TraceErrorFormat(FarmLogTag.State, "Can't set booster '{0}' shown in menu - already shown", type.ConvertToString());
            return;
        }
        Saved.SetBoosterShownInMenu(type, true);
        Owner.Save();
    }

    public void ForceActivateTutorialBooster(BoosterType type)
    {
        BoosterType known = ForceActiveTutorialBoosterType;
        if (type == BoosterType.Unknown)
        {
            Log.TraceError(FarmLogTag.State, "Unknown booster type");
        }
        else if (known == BoosterType.Unknown)
        {
            Saved.ForceActiveTutorialBoosterType = type;
            Owner.Save();
        }
        else if (known != type)
        {
            Log.TraceErrorFormat(FarmLogTag.State, "Can't force activate booster '{0}', booster '{1}' is already force active",
                type.ConvertToString(), known.ConvertToString());
        }
    }

    public void ResetForceActiveTutorialBoosterType()
    {
        Saved.ForceActiveTutorialBoosterType = BoosterType.Unknown;
        Owner.Save();
    }

    private BoosterInfo? FindBoosterInfo(BoosterType type) => GetBoosterInfos().FirstOrDefault(info => info.BoosterType == type);
}
