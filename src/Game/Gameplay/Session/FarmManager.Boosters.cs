namespace Tillory.Behaviour.Gameplay;

public sealed partial class FarmManager
{
    /// <summary>A booster has taken effect during the level.</summary>
    public EventBus<(BoosterType Type, LevelBoosterContextType Context)> OnBoosterUsed { get; } = new();

    /// <summary>The panic button was pressed when it was worth its price.</summary>
    public EventBus OnRecommendedPanicButtonUsed { get; } = new();

    /// <summary>A booster that the player got for an ad has taken effect.</summary>
    public EventBus<BoosterType> OnAdBoosterUsed { get; } = new();

    /// <summary>The level was lost and goes on. Tells which limit had lost it.</summary>
    public EventBus<LevelLimitType> OnLoseBoosterUsed { get; } = new();

    /// <summary>Each makes the next one more expensive.</summary>
    public int LoseBoostersUsedCount { get; private set; }

    /// <summary>Uses a booster during the level and, if it is one of the player's own, takes it from the stock.</summary>
    public bool TryUseBooster(BoosterType type, LevelBoosterContextType context)
    {
        if (!IsLevelActive || _level.HasBooster(type)) return false;
        if (context != LevelBoosterContextType.Regular) return TryActivateBooster(type, context);
        if (!_state.BoostersController.HasBooster(type))
        {
            Log.TraceErrorFormat(FarmLogTag.Manager, "Trying to use booster '{0}' when we don't have it", type.ConvertToString());
            return false;
        }
        return TryActivateBooster(type, context) && _state.BoostersController.TrySubBooster(type, 1);
    }

    public bool TryUseAdBooster(BoosterType type)
    {
        if (!TryActivateBooster(type, LevelBoosterContextType.Ad)) return false;
        _state.AdvertisementController.OnAdBoosterUsed();
        OnAdBoosterUsed.Fire(type);
        return true;
    }

    /// <summary>Lets a lost level go on: with more time, more customers or a second chance.</summary>
    /// <param name="fromAdvertisement">It was paid for with an ad.</param>
    public void TryUseLoseBooster(LevelLimitType limitLossReason, bool fromAdvertisement)
    {
        if (_isFinished) return;
        IsLevelActive = true;
        LoseBoostersOverrides forAd = _state.AdvertisementController.PostLevelBoostersInfo.LoseBoostersOverrides;
        DefsController defs = _state.DefsController;
        switch (limitLossReason)
        {
            case LevelLimitType.None when _level.LevelType == LevelType.Time:
                SetTimeLeft((fromAdvertisement ? forAd.AddTimeOverrideInfo.Time : defs.AddTimeBoosterInfo.Time).Sec);
                break;
            case LevelLimitType.None when _level.LevelType == LevelType.Visitors:
                _visitors.SetVisitors(fromAdvertisement ? forAd.AddCustomersOverrideInfo.Customers : defs.AddCustomersBoosterInfo.Customers);
                break;
            case LevelLimitType.NoBurn or LevelLimitType.NoLoseCustomer or LevelLimitType.NoTrash: break;
            default:
                Log.TraceErrorFormat(FarmLogTag.Manager, "Unsupported level limit type '{0}'", limitLossReason.ConvertToString());
                break;
        }
        LoseBoostersUsedCount++;
        OnLoseBoosterUsed.Fire(limitLossReason);
        EventManager.Fire(new LoseBoosterUsed(limitLossReason));
    }

    /// <summary>The player pays for the boosters of this level when it begins. Those that a lesson, an ad or a gift of time has brought cost nothing.</summary>
    private void SubtractActiveBoosters()
    {
        using UnsaveGroup group = _state.BeginUnsaveGroup(saveAnyways: false);
        foreach (ActiveLevelBooster booster in _state.LevelController.ActiveLevelBoosters)
            if (booster.ContextType == LevelBoosterContextType.Regular && !_state.BoostersController.TrySubBooster(booster.BoosterType, 1))
                Log.TraceErrorFormat(FarmLogTag.Gameplay, "Can't subtract booster '{0}'", booster.BoosterType.ConvertToString());
    }

    private bool TryActivateBooster(BoosterType type, LevelBoosterContextType context)
    {
        EventManager.Fire(new BoosterActiveChanged(type, true));
        if (type != BoosterType.PanicButton)
        {
            Log.TraceErrorFormat(FarmLogTag.Gameplay, "Can't activate before-level booster '{0}' during the level", type.ConvertToString());
            return false;
        }
        bool isRecommended = PanicButtonBoosterRecommendationHelper.IsPanicButtonRecommended(_visitors.VisitorWaitTimes);
        if (!IsLevelActive || !_visitors.TryUsePanicButton()) return false;
        OnBoosterUsed.Fire((type, context));
        if (isRecommended) OnRecommendedPanicButtonUsed.Fire();
        return true;
    }
}
