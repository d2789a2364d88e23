namespace Tillory.Common.Meta;

/// <summary>Lets time pass in the town: first for its people, then for its buildings.</summary>
public sealed class RuntimeMetaProductionController(RuntimeMetaGridState grid, ISavedGame game)
{
    private readonly List<RuntimeMetaActiveCharacterState> _characters = [];
    private bool _isPaused;

    /// <summary>From now on time passes with each frame.</summary>
    public void PostLoad() => EngineContext.Instance.AddUpdateCallback(Update);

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
        if (!_isPaused) Tick(Time.Delta);
    }
}
