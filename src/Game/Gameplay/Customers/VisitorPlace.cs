namespace Tillory.Behaviour.Gameplay;

/// <summary>A seat at the counter. It fetches a customer, walks them in and, when they are done, out again.</summary>
public sealed class VisitorPlace : BaseFarmComponent
{
    private const float VisitorMovementSpeed = 800;

    private Level _level = null!;

    /// <summary>What walks: the customer stands on it.</summary>
    public required Node VisitorViewRoot { get; init; }

    /// <summary>Moves <see cref="VisitorViewRoot"/>.</summary>
    public required AStarMovementController Movement { get; init; }

    /// <summary>Where the customer sits.</summary>
    [NotNull(checkTemplate: false)] public required FarmAStarCell EndPoint { get; init; }

    /// <summary>The first open one counts. One must always be open.</summary>
    [NotNullOrEmptyCollection(checkTemplate: false)] public List<VisitorPath> Paths { get; init; } = [];

    /// <summary>A customer is on the way here.</summary>
    public EventBus<Visitor> OnVisitorSpawned { get; } = new();

    /// <summary>The customer begins to walk out.</summary>
    public EventBus OnVisitorFreeStarted { get; } = new();

    /// <summary>The customer is out of sight.</summary>
    public EventBus OnVisitorRemoved { get; } = new();

    /// <summary>Who sits here, or is on the way here or from here.</summary>
    public Visitor? Visitor { get; private set; }

    /// <summary>The seat is taken, until its customer is out of sight.</summary>
    public bool IsPlaceActive => Visitor != null;

    public bool IsVisitorActive => Visitor is { IsActive: true, IsLeaving: false };
    public bool IsVisitorLeaving => Visitor is { IsLeaving: true };

    /// <param name="lesson">Set when a lesson wants this customer.</param>
    public void Spawn(LevelOrder order, TutorialVisit? lesson = null)
    {
        if (IsPlaceActive)
        {
            Log.TraceError(FarmLogTag.Behaviour, this, "Can't spawn visitor – it's already active");
            return;
        }
        if (_level.VisitorsPoolProvider.Get() is not { } visitor) return;
        Visitor = visitor;
        visitor.Node.SetParent(VisitorViewRoot, keepWorldPlace: false);
        visitor.Init(order, this, _level);
        visitor.IsSpawnedByStrikeTutorial = lesson != null && _level.CurLevelInfoProvider.LevelId.IsStrikeEvent;
        visitor.Node.Active = true;
        OnVisitorSpawned.Fire(visitor);
        Arrive(visitor, lesson).Forget(this);
    }

    /// <summary>Sends the customer away.</summary>
    public void FreeVisitor(bool satisfied)
    {
        if (Visitor is not { } visitor) return;
        WalkOut(visitor, satisfied).Forget(this);
        OnVisitorFreeStarted.Fire();
    }

    protected override void InitInternal(Level level)
    {
        _level = level;
        Movement.CommonInit(VisitorMovementSpeed, VisitorViewRoot, level.VisitorsGraphicsOrderer, level.FarmManager, level.PauseManager);
    }

    private async Task Arrive(Visitor visitor, TutorialVisit? lesson)
    {
        if (lesson is { IsHereAlready: true } || ChooseSpawnPoint() is not { } start) SitDown(visitor);
        else await WalkIn(visitor, start);
        if (lesson != null) visitor.SetTimerValueByMultiply(lesson.GonePatience);
        EventManager.Fire(new VisitorSpawned(visitor, IsForceSpawned: lesson != null));
    }

    private void SitDown(Visitor visitor)
    {
        Movement.Init(EndPoint);
        visitor.StartPreWaiting();
        visitor.TryEndPreWaiting();
        _level.VisitorsGraphicsOrderer?.ReorderSprites(VisitorViewRoot);
    }

    private async Task WalkIn(Visitor visitor, FarmAStarCell start)
    {
        Movement.Init(start);
        _level.VisitorsGraphicsOrderer?.ReorderSprites(VisitorViewRoot);
        visitor.StartWalking();
        await TryWalkTo(EndPoint);
        Movement.Init(EndPoint);
        await visitor.StartPreWaiting();
    }

    private async Task WalkOut(Visitor visitor, bool satisfied)
    {
        Movement.Init(EndPoint);
        if (ChooseSpawnPoint() is { } exit) await TryWalkTo(exit);
        if (Visitor != visitor) return;
        Visitor = null;
        EventManager.Fire(new VisitorLeft(visitor, satisfied));
        _level.VisitorsPoolProvider.Put(visitor);
        visitor.Deinit();
        OnVisitorRemoved.Fire();
    }

    /// <summary>A customer who finds no way is there at once: one who stays between here and there would block the seat and the end of the level.</summary>
    private async Task TryWalkTo(FarmAStarCell cell)
    {
        try
        {
            await Movement.MoveTo(cell);
        }
        catch (Exception exception)
        {
            Log.TraceException(exception);
        }
    }

    private FarmAStarCell? ChooseSpawnPoint()
    {
        if (Paths.Find(static path => path.IsOpen) is { } path) return path.SpawnPoints[_level.Chance.Next(path.SpawnPoints.Count)];
        Log.TraceError(FarmLogTag.Behaviour, this, "No available visitor paths");
        return null;
    }
}
