using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>Flies the town's camera to where there is something to see.</summary>
public sealed class MetaCameraAnimationController : GameComponent
{
    private Motion? _flight;
    private IDisposable? _inputBlock;

    public required Camera Camera { get; init; }

    /// <summary>It is on its way.</summary>
    public bool IsActive => _flight != null;

    /// <summary>
    /// Until the camera is there, the player can tap nothing. Done when it has arrived or was stopped. Refused during another such flight,
    /// and while somebody else blocks the player's input.
    /// </summary>
    /// <param name="cameraSize">Half the height of what the camera shows in the end; 0 keeps it.</param>
    public Task CenterCameraAsync(Vector2 focus, float duration, float cameraSize = 0)
    {
        if (_inputBlock != null) Log.TraceError(FarmLogTag.Behaviour, this, "CenterCameraAsync is already active");
        if (!EventSystem.Enabled) return Task.CompletedTask;
        Stop();
        _inputBlock = EventSystem.Block();
        Motion flight = Camera.Node.MoveTo(focus, duration);
        if (cameraSize > 0) flight = flight.With(Motion.To(Camera, () => Camera.Size, size => Camera.Size = size, cameraSize, duration));
        return Fly(flight);
    }

    /// <summary>
    /// As <see cref="CenterCameraAsync"/>, for what the player need not wait for: all buttons work meanwhile, and a press on the town stops the camera.
    /// </summary>
    public Task GlideTo(Vector2 focus, float duration)
    {
        if (!EventSystem.Enabled) return Task.CompletedTask;
        Stop();
        return Fly(Camera.Node.MoveTo(focus, duration));
    }

    public void CenterCameraImmediately(Vector2 focus)
    {
        if (_inputBlock == null) Stop();
        Camera.Node.Position = new Vector3(focus, Camera.Node.Position.Z);
    }

    /// <summary>The camera stays where it has got to.</summary>
    public void Stop()
    {
        _inputBlock?.Dispose();
        _inputBlock = null;
        _flight?.Kill();
        _flight = null;
    }

    protected override void OnDestroyed() => Stop();

    private async Task Fly(Motion flight)
    {
        _flight = flight;
        if (await flight.WhenOver() && _flight == flight) Stop();
    }
}
