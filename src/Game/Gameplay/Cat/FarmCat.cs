/*
 * Leads a cat along a path as one long asynchronous visit, while taps and frame updates steer it
 * from outside. Init must come before TrySpawn, which starts Visit; Visit walks node by node and
 * calls Rest at the waiting stop. One timer serves both the pause after a tap and the rest, which
 * works because the cat is in only one of these states at a time. Both use the pause manager's
 * delta time.
 */
namespace Tillory.Behaviour.Gameplay;

/// <summary>A cat on its way through the kitchen. A tap makes it stop and meow; where it has sat down, a tap sends it on.</summary>
public sealed class FarmCat : GameComponent, IUpdate, IClicked
{
    private const float MovementSpeed = 300, InterruptDuration = 3;

    private readonly CustomTimer _timer = new(InterruptDuration);
    private FarmPauseManager _pauseManager = null!;
    /// <summary>
    /// Ends the current rest when resolved, by a tap or by the timer, whichever comes first.
    /// </summary>
    private Promise _rest = new();
    private float _waitTime;

    public enum FarmCatState
    {
        /// <summary>Somewhere else.</summary>
        Idle = 0,

        Walking = 1,

        /// <summary>Stands still and meows.</summary>
        WalkingInterrupted = 2,

        /// <summary>Sits and asks for something.</summary>
        WaitingTap = 3,
    }

    /// <summary>Moves this object.</summary>
    public required AStarMovementController MovementController { get; init; }

    public EventBus<FarmCatState> OnStateChanged { get; } = new();

    public FarmCatState CurState
    {
        get;
        private set
        {
            // Listeners hear only real changes, and the value is stored first, so they already
            // read the new state.
            if (field == value) return;
            field = value;
            OnStateChanged.Fire(value);
        }
    }

    public void Init(Level level)
    {
        _pauseManager = level.PauseManager;
        _waitTime = level.CurLevelInfoProvider.FarmCatWaitTime.Sec;
        MovementController.CommonInit(MovementSpeed, Node, level.FarmerGraphicsOrderer, level.FarmManager, level.PauseManager);
    }

    /// <summary>Answers false while the cat is still out.</summary>
    public bool TrySpawn(FarmCatPath path)
    {
        if (CurState != FarmCatState.Idle) return false;
        Visit(path).Forget(this);
        return true;
    }

    /// <summary>The player strokes it.</summary>
    public void OnTap()
    {
        // A tap while the cat is idle or already interrupted does nothing, so tapping again does
        // not lengthen the stop.
        if (CurState == FarmCatState.WaitingTap) _rest.Resolve();
        else if (CurState == FarmCatState.Walking)
        {
            MovementController.IsPaused = true;
            _timer.Reset(InterruptDuration);
            CurState = FarmCatState.WalkingInterrupted;
        }
    }

    void IClicked.OnClicked(Touch touch) => OnTap();

    void IUpdate.Update()
    {
        // The state is tested first, so the timer runs only while the cat stands or sits.
        if (CurState is not (FarmCatState.WalkingInterrupted or FarmCatState.WaitingTap) || !_timer.Tick(_pauseManager.CurDeltaTime)) return;
        if (CurState == FarmCatState.WaitingTap) _rest.Resolve();
        else
        {
            // Visit is still awaiting its move at this point; lifting the pause lets that same
            // move go on.
            MovementController.IsPaused = false;
            CurState = FarmCatState.Walking;
        }
    }

    private async Task Visit(FarmCatPath path)
    {
        MovementController.Init(path.Nodes[0]);
        CurState = FarmCatState.Walking;
        try
        {
            // The first node is only the starting place, so a waiting stop there causes no rest
            // unless the path returns to it.
            foreach (FarmAStarCell node in path.Nodes.Skip(1))
            {
                await MovementController.MoveTo(node);
                if (node == path.WaitStop) await Rest();
            }
        }
        catch (Exception exception)
        {
            Log.TraceException(exception);
        }
        // Reached after a failed move as well, so that the cat can be sent out again.
        CurState = FarmCatState.Idle;
    }

    private async Promise Rest()
    {
        // A fresh promise is needed for each rest, as one already resolved would end it at once.
        // It and the timer are ready before the state changes, because taps and updates act on
        // that state.
        _rest = new Promise();
        _timer.Reset(_waitTime);
        CurState = FarmCatState.WaitingTap;
        await _rest;
        CurState = FarmCatState.Walking;
    }
}
