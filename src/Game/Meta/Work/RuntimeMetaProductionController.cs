namespace Tillory.Common.Meta;

/// <summary>Lets time pass in the town: first for its people, then for its buildings.</summary>
public sealed class RuntimeMetaProductionController(RuntimeMetaGridState grid, ISavedGame game)
{
    /// <summary>After more seconds than this between two frames the window was minimised, or the machine asleep.</summary>
    private const double LongestFrame = 60;

    private readonly List<RuntimeMetaActiveCharacterState> _characters = [];
    private double _lastFrame;
    private bool _isPaused;

    /// <summary>From now on time passes with each frame.</summary>
    public void PostLoad()
    {
        _lastFrame = Time.Real;
        EngineContext.Instance.AddUpdateCallback(Update);
    }

    public void Reset() => EngineContext.RemoveUpdateCallbackSafe(Update);

    public void Pause() => _isPaused = true;

    public void Unpause() => _isPaused = false;

    /// <summary>One step of the town. Whatever wants to save meanwhile waits for its end.</summary>
    /// <param name="tickTime">Seconds, before <see cref="MetaController.MetaGameplaySpeed"/>.</param>
    public void Tick(float tickTime)
    {
        using UnsaveGroup step = game.BeginUnsaveGroup(saveAnyways: false);
        tickTime *= MetaController.MetaGameplaySpeed;
        grid.CanStartTransfer = true;
        TickCharacters(tickTime);
        foreach (BaseRuntimeMetaPlacedEntityState state in grid.PlacedStates.Values)
            if (state is BaseRuntimeMetaProductionState { IsConnectedToMainRoad: true, IsReady: true } production) production.Tick(tickTime);
    }

    /// <summary>Some leave the town on the way.</summary>
    private void TickCharacters(float tickTime)
    {
        _characters.Clear();
        foreach (RuntimeMetaActiveCharacterState character in grid.ActiveCharacterStates.Values) _characters.Add(character);
        foreach (RuntimeMetaActiveCharacterState character in _characters) character.Tick(tickTime);
    }

    private void Update()
    {
        CatchUp();
        if (!_isPaused) Tick(Time.Delta);
    }

    /// <summary>A town that has stood still has earned as much as one whose game was closed.</summary>
    private void CatchUp()
    {
        double now = Time.Real, away = now - _lastFrame;
        _lastFrame = now;
        if (away < LongestFrame) return;
        foreach (IMetaOrderProvider shop in grid.PlacedStates.Values.OfType<IMetaOrderProvider>())
            if (shop.CanAcceptOrders) shop.OrderLogic?.AddCoinsOf((float)away);
    }
}
