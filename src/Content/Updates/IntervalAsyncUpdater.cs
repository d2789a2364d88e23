namespace QN.Utils.AsyncUpdater;

/// <summary>Runs an action at a fixed interval of game time, which stands still while the game's time scale is 0.</summary>
/// <param name="interval">Seconds between two runs.</param>
/// <param name="startDelay">Seconds before the first run; without any it happens inside <see cref="BaseAsyncUpdater.Start"/>.</param>
public sealed class IntervalAsyncUpdater(Action? updateAction, float interval, float startDelay = 0) : BaseAsyncUpdater(updateAction)
{
    protected override async Task AsyncUpdate(CancellationToken cancel)
    {
        if (startDelay > 0) await Frames.Delay(startDelay, cancel);
        while (true)
        {
            Update();
            await Frames.Delay(interval, cancel);
        }
    }
}
