using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>
/// Carries foods past the farmer, one stop after the other. What leaves the belt at its end comes back at its beginning. What was taken comes again as well,
/// and the foods before the gap move up at once.
/// </summary>
public sealed class FoodConveyor : BaseFarmComponent, IUpdate
{
    /// <summary>Stands for a food that the player does not have yet: its platform seems to be missing.</summary>
    public const string FakeFoodName = "_Fake";

    private readonly List<FoodConveyorPlatform> _platforms = [];
    private readonly Queue<string> _pendingFoodNames = [];
    private readonly CustomTimer _timer = new(0);
    private FarmPauseManager _pauseManager = null!;
    private LevelPace _pace = null!;
    private int _holds, _restsToSkip;

    public enum State
    {
        Moving = 0,
        Stationary = 1,
    }

    /// <summary>Its working time is how long the belt moves, its burning time how long it rests.</summary>
    public required UpgradeMachine UpgradeMachine { get; init; }

    /// <summary>What is on the belt at first. The foods begin anew after the last.</summary>
    [FarmFoodName(FoodRole.Made), NotNullOrEmptyCollection] public List<string> FoodNames { get; init; } = [];

    /// <summary>In the direction of the belt. Foods come in at the first one, out of sight.</summary>
    [Count(2, -1, true)] public List<FoodConveyorStop> Stops { get; init; } = [];

    /// <summary>Where foods leave the belt.</summary>
    public required Node EndPos { get; init; }

    public required FoodConveyorPlatform PlatformTemplate { get; init; }

    /// <summary>Of several sounds chance picks one at each stop.</summary>
    public List<SoundClip> StopSounds { get; init; } = [];

    /// <summary>Lessons do not change its speed.</summary>
    public bool IgnoreTutorialCookingSpeedMult { get; init; }

    public EventBus<State> OnCurStateChanged { get; } = new();

    public State CurState
    {
        get;
        private set
        {
            if (field == value) return;
            field = value;
            OnCurStateChanged.Fire(value);
        }
    } = State.Stationary;

    /// <summary>How far the belt is on its way to the next stop, or in its rest: from 0 to 1.</summary>
    public float CurProgress => _timer.Interval > 0 ? Math.Clamp(_timer.Timer / _timer.Interval, 0, 1) : 1;

    /// <summary>Seconds from one stop to the next.</summary>
    public float MovingTime => UpgradeMachine.CookingTime.Sec;

    public IReadOnlyList<FoodConveyorPlatform> Platforms => _platforms;

    /// <summary>The one that leaves the belt at its end just now.</summary>
    public FoodConveyorPlatform? GetExitingPlatform() =>
        CurState == State.Moving ? _platforms.Find(static platform => platform is { IsMoving: true, CurStop: 0 }) : null;

    public FoodConveyorPlatform GetPlatform(FoodConveyorStop stop) => GetPlatform(Stops.IndexOf(stop));

    /// <summary>While the belt moves, two foods pass each stop: the one that comes and the one that has just left. The player means the nearer one.</summary>
    public FoodConveyorStop GetMeantStop(FoodConveyorStop tapped, Vector3 point)
    {
        FoodConveyorPlatform coming = GetPlatform(tapped);
        if (!coming.IsMoving) return tapped;
        FoodConveyorPlatform leaving = GetPlatform((coming.CurStop + 1) % Stops.Count);
        if (!leaving.IsMoving || !HasFood(leaving)) return tapped;
        if (HasFood(coming) && Math.Abs(coming.Node.Position.X - point.X) <= Math.Abs(leaving.Node.Position.X - point.X)) return tapped;
        if (leaving.CurStop > 0) return Stops[leaving.CurStop];
        // This one is out of reach, but the belt may have another like it.
        FoodConveyorPlatform? alike = _platforms.Where(platform => platform.CurStop > 0 && platform.FoodName == leaving.FoodName)
            .MaxBy(static platform => platform.CurStop);
        return alike == null ? tapped : Stops[alike.CurStop];
    }

    /// <summary>The farmer is on his way here: a belt that rests waits for him.</summary>
    public void Hold() => _holds++;

    public void Release() => _holds--;

    public void OnDishTaken(string foodName)
    {
        _pendingFoodNames.Enqueue(foodName);
        if (CurState == State.Stationary) _timer.Timer = _timer.Interval;
        else _restsToSkip++;
    }

    void IUpdate.Update()
    {
        if (!IsInit || _holds > 0 && CurState == State.Stationary) return;
        float speed = IgnoreTutorialCookingSpeedMult ? 1 : _pace.Now.Cooking;
        bool isOver = _timer.Tick(_pauseManager.CurDeltaTime * speed);
        if (CurState == State.Moving)
        {
            if (isOver) Stop();
            else PlaceMoving();
        }
        else if (isOver) Start();
    }

    protected override void InitInternal(Level level)
    {
        _pauseManager = level.PauseManager;
        _pace = level.Pace;
        for (int i = 0; i < Stops.Count; i++)
        {
            FoodConveyorPlatform platform = Template.Of(PlatformTemplate)!.Create<FoodConveyorPlatform>(Node)!;
            platform.Node.Position = Stops[i].StopPos.Position;
            platform.CurStop = i;
            foreach (BaseFarmComponent component in platform.Node.GetAllBelow<BaseFarmComponent>()) component.Init(level);
            _platforms.Add(platform);
            if (i == 0) continue;
            string food = FoodNames[(i - 1) % FoodNames.Count];
            _pendingFoodNames.Enqueue(level.CurLevelInfoProvider.GetCurFoodLevel(food) < 0 ? FakeFoodName : food);
        }
        _restsToSkip = _pendingFoodNames.Count - 1;
    }

    private static bool HasFood(FoodConveyorPlatform platform) => platform is { IsEmpty: false, FoodName: not FakeFoodName };

    private FoodConveyorPlatform GetPlatform(int stop) => _platforms.Find(platform => platform.CurStop == stop)!;

    /// <summary>Without a gap everything moves, and the last food leaves. Otherwise only those before the gap move up.</summary>
    private void Start()
    {
        GetPlatform(0).FoodName = _pendingFoodNames.TryDequeue(out string? food) ? food : GetPlatform(Stops.Count - 1).FoodName;
        int gap = -1;
        foreach (FoodConveyorPlatform platform in _platforms)
            if (platform.IsEmpty) gap = Math.Max(gap, platform.CurStop);
        int moving = gap < 0 ? Stops.Count : gap + 1;
        foreach (FoodConveyorPlatform platform in _platforms)
        {
            platform.IsMoving = platform.CurStop < moving;
            if (platform.IsMoving) platform.CurStop = (platform.CurStop + 1) % moving;
        }
        _timer.Interval = MovingTime;
        CurState = State.Moving;
    }

    private void Stop()
    {
        bool hasGap = false;
        foreach (FoodConveyorPlatform platform in _platforms)
        {
            platform.Node.Position = Stops[platform.CurStop].StopPos.Position;
            platform.IsMoving = false;
            hasGap |= platform.IsEmpty && platform.CurStop > 0;
        }
        if (StopSounds.Count > 0) SoundHelper.PlaySound(StopSounds[Chance.Looks.Next(StopSounds.Count)]);
        _timer.Interval = hasGap || _restsToSkip > 0 ? 0 : UpgradeMachine.OvercookTime.Sec;
        if (_restsToSkip > 0) _restsToSkip--;
        CurState = State.Stationary;
    }

    /// <summary>A platform that was emptied vanishes where it stands. It comes back at the beginning of the belt.</summary>
    private void PlaceMoving()
    {
        float share = Ease.InOutSine.At(CurProgress);
        foreach (FoodConveyorPlatform platform in _platforms)
        {
            if (!platform.IsMoving || platform.IsEmpty) continue;
            bool isLeaving = platform.CurStop == 0;
            Node from = Stops[isLeaving ? ^1 : platform.CurStop - 1].StopPos, to = isLeaving ? EndPos : Stops[platform.CurStop].StopPos;
            platform.Node.Position = Vector3.Lerp(from.Position, to.Position, share);
        }
    }
}
