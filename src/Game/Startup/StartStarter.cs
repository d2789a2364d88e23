namespace Tillory.Starter;

/// <summary>Begins the start scene: the comics for a new player, then the first scene to play in.</summary>
public sealed class StartStarter : CommonStarter
{
    public required ComicsTransitionView ComicsTransitionView { get; init; }

    protected override void Init() => InitAsync(new StartManager(FarmContext.Instance.LoadingService)).Forget(this);

    private async Task InitAsync(StartManager manager)
    {
        try
        {
            await manager.TryBringFarmAlong();
            await manager.TryShowComics(ComicsTransitionView);
        }
        catch (Exception exception)
        {
            Log.TraceException(exception);
        }
        await manager.LoadAsync();
    }
}
