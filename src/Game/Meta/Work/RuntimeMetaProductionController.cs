namespace Tillory.Common.Meta;

/// <summary>Lets time pass in the town: first for its people, then for its buildings.</summary>
public sealed class RuntimeMetaProductionController(RuntimeMetaGridState grid)
{
    private bool _isPaused;

    /// <summary>From now on time passes with each frame.</summary>
    public void PostLoad() => EngineContext.Instance.AddUpdateCallback(Update);

    public void Reset() => EngineContext.RemoveUpdateCallbackSafe(Update);

    public void Pause() => _isPaused = true;

    public void Unpause() => _isPaused = false;

    /// <summary>One step of the town. Whatever wants to save meanwhile waits for its end.</summary>
    /// <param name="tickTime">Seconds, before <see cref="MetaController.MetaGameplaySpeed"/>.</param>
    public void Tick(float tickTime) => throw new NotImplementedException($"{grid}");

    private void Update()
    {
        if (!_isPaused) Tick(Time.Delta);
    }
}
