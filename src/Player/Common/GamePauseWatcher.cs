namespace Tillory.Context;

/// <summary>Tells the game that it is paused, that it goes on, and that it ends.</summary>
public sealed class GamePauseWatcher : SingleBehaviour<GamePauseWatcher>
{
    /// <summary>True when the game goes to the background, false when it returns.</summary>
    public EventBus<bool> OnPause { get; } = new();

    public EventBus OnQuit { get; } = new();

    protected override void OnCreated()
    {
        base.OnCreated();
        App.Paused += OnPause.Fire;
        App.Quitting += OnQuit.Fire;
    }

    protected override void OnDestroyed()
    {
        App.Paused -= OnPause.Fire;
        App.Quitting -= OnQuit.Fire;
    }
}
