namespace Tillory.Common.Meta;

/// <summary>A house. The people in it want one thing after another, and go to the nearest shop for it.</summary>
public sealed class RuntimeMetaPlacedHouseState : BaseRuntimeMetaProductionState, IMetaCharacterOwner
{
    /// <summary>From a field to a shop. What is made of itself is never made.</summary>
    private const int LongestWay = 8;

    /// <summary>Seconds between two looks around the town, for whether an old wish can still come true.</summary>
    private const float DoubtInterval = 1;

    private readonly MetaHouseInfo _info;
    private readonly List<MetaQuestLevelResourceInfo> _choice = [];

    /// <summary>Runs from one wish to the next.</summary>
    private readonly CustomTimer _requestTimer;

    private readonly CustomTimer _doubtTimer = new(DoubtInterval);

    private string _requestedResourceType;
    private DateTime _timeToGenerateQuest;

    public RuntimeMetaPlacedHouseState(MetaPlacedHouseState saved, MetaHouseInfo info, RuntimeMetaGridState grid, MetaController town, TimeController time)
        : base(saved, info, grid, town, time)
    {
        _info = info;
        _requestedResourceType = saved.RequestedResourceType;
        _requestTimer = new CustomTimer(town.QuestGenerateTime.Span);
        if (IsCurQuestCompleted) return;
        if (saved.TimeToGenerateQuest == DateTime.MinValue) RestartTimer();
        else if (saved.TimeToGenerateQuest > time.InterpolatedTime) ResumeTimer(saved.TimeToGenerateQuest);
    }

    /// <summary>The new wish; empty when it has come true.</summary>
    public EventBus<string> OnRequestedResourceTypeChanged { get; } = new();

    /// <summary>Empty while they want nothing.</summary>
    public string RequestedResourceType
    {
        get => _requestedResourceType;
        private set
        {
            if (value == _requestedResourceType) return;
            _requestedResourceType = value;
            OnRequestedResourceTypeChanged.Fire(value);
        }
    }

    /// <summary>Those who are out shopping.</summary>
    public int CouriersOut { get; private set; }

    public bool IsCurQuestCompleted => RequestedResourceType.Length == 0;

    /// <summary>The time to the next wish is running, while the last one may still be open.</summary>
    public bool IsGeneratingRequest => _timeToGenerateQuest != DateTime.MinValue;

    /// <summary>From 0 to 1.</summary>
    public float GeneratingRequestProgress => IsGeneratingRequest ? Math.Clamp(_requestTimer.Timer / _requestTimer.Interval, 0, 1) : 0;

    public override void Tick(float tickTime)
    {
        if (IsGeneratingRequest && _requestTimer.Tick(tickTime)) StopTimer();
        // What nobody makes or sells any more is given up in time, or whoever queues for it would block the shop. While the town is being changed,
        // nobody knows: what is missing may be in the player's hand.
        if (!Grid.IsUnstable && !IsGeneratingRequest && (IsCurQuestCompleted || (_doubtTimer.Tick(tickTime) && !CanBeHad(RequestedResourceType))))
        {
            RequestedResourceType = GenerateRequestResourceType();
            RestartTimer();
        }
        if (!IsCurQuestCompleted && CouriersOut < _info.Couriers && FindShop() is { } shop)
            Grid.AddActiveCharacter(RuntimeMetaActiveCharacterState.CreateHouseCourier(Id, shop.Id, Grid, Town));
    }

    public override void TryResetProduction()
    {
        // Whoever is out has heard that the house was lifted, and does not come back.
        CouriersOut = 0;
        RequestedResourceType = "";
        StopTimer();
    }

    public override MetaPlacedHouseState GetMetaPlacedObjectState() => EnrichBaseState(new MetaPlacedHouseState
    {
        RequestedResourceType = RequestedResourceType,
        TimeToGenerateQuest = _timeToGenerateQuest,
    });

    public void RegisterActiveCharacter(RuntimeMetaActiveCharacterState character) => CouriersOut++;

    public void FinishTransfer(string resource, int amount)
    {
        CouriersOut--;
        // Two may have gone for one wish, and the second comes home to another.
        if (resource == RequestedResourceType) RequestedResourceType = "";
    }

    private string GenerateRequestResourceType()
    {
        if (MetaController.WishOfAllHouses.Length > 0) return MetaController.WishOfAllHouses;
        IReadOnlyList<MetaQuestLevelResourceInfo> wishes = Town.GetUnlockedResourceInfos();
        _choice.Clear();
        for (int i = 0; i < wishes.Count; i++)
            if (CanBeHad(wishes[i].ResourceType)) _choice.Add(wishes[i]);
        if (_choice.Count == 0) _choice.AddRange(wishes);
        return Draw();
    }

    /// <summary>Somebody sells it, and the town makes it.</summary>
    private bool CanBeHad(string resource)
    {
        foreach (IMetaResourceProvider provider in Grid.CachedResourceProviders)
            if (provider.IsReady && provider.IsProvidingResource(resource)) return IsMade(resource, LongestWay);
        return false;
    }

    /// <summary>With all that goes into it.</summary>
    /// <param name="way">So many workshops may work one after the other.</param>
    private bool IsMade(string resource, int way)
    {
        foreach (IMetaResourceProvider provider in Grid.CachedResourceProviders)
        {
            if (provider is not RuntimeMetaPlacedFactoryState { IsReady: true } factory || factory.ProducingResourceType != resource) continue;
            IReadOnlyList<MetaFactoryProductionIngredientInfo> ingredients = factory.IngredientInfos;
            int made = 0;
            while (made < ingredients.Count && way > 0 && IsMade(ingredients[made].Name, way - 1)) made++;
            if (made == ingredients.Count) return true;
        }
        return false;
    }

    private string Draw()
    {
        int total = 0;
        foreach (MetaQuestLevelResourceInfo wish in _choice) total += wish.OrderWeight;
        int value = Town.Chance.Next(total);
        foreach (MetaQuestLevelResourceInfo wish in _choice)
        {
            if (value < wish.OrderWeight) return wish.ResourceType;
            value -= wish.OrderWeight;
        }
        Log.TraceErrorFormat(FarmLogTag.Meta, "Unsupported scenario: totalWeight = '{0}', value = '{1}'", total, value);
        return "";
    }

    /// <summary>The nearest one where there is room to queue.</summary>
    private IMetaResourceProvider? FindShop()
    {
        IMetaResourceProvider? nearest = null;
        int nearestSize = int.MaxValue;
        foreach (IMetaResourceProvider provider in Grid.CachedResourceProviders)
        {
            if (!provider.IsProvidingResource(RequestedResourceType) || !provider.IsAcceptingCustomers || provider.QueueLogic?.GetQueuePath() == null) continue;
            int size = Grid.GetPathSize(Id, provider.Id);
            if (size == RuntimeMetaGridState.NoPath || size >= nearestSize) continue;
            nearest = provider;
            nearestSize = size;
        }
        return nearest;
    }

    private void RestartTimer() => ResumeTimer(Clock.InterpolatedTime + Town.QuestGenerateTime.Span);

    private void ResumeTimer(DateTime end)
    {
        _timeToGenerateQuest = end;
        // A clock that was set back makes nobody wait longer than for a new wish.
        _requestTimer.Timer = Math.Max(0, _requestTimer.Interval - (float)(end - Clock.InterpolatedTime).TotalSeconds);
    }

    private void StopTimer() => _timeToGenerateQuest = DateTime.MinValue;
}
