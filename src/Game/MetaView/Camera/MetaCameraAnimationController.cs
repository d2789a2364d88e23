using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>Flies the town's camera to where there is something to see. Until it is there, the player can tap nothing.</summary>
public sealed class MetaCameraAnimationController : GameComponent
{
    private Motion? _activeTween;
    private IDisposable? _inputBlock;

    public required Camera Camera { get; init; }

    /// <summary>It is on its way.</summary>
    public bool IsActive => _inputBlock != null;

    /// <summary>Done when the camera has arrived or was stopped. Refused during another flight, and while somebody else blocks the player's input.</summary>
    /// <param name="cameraSize">Half the height of what the camera shows in the end; 0 keeps it.</param>
    public async Task CenterCameraAsync(Vector2 focus, float duration, float cameraSize = 0)
    {
        if (IsActive) Log.TraceError(FarmLogTag.Behaviour, this, "CenterCameraAsync is already active");
        if (IsActive || !EventSystem.Enabled) return;
        _inputBlock = EventSystem.Block();
        Motion flight = Camera.Node.MoveTo(focus, duration);
        if (cameraSize > 0) flight = flight.With(Motion.To(Camera, () => Camera.Size, size => Camera.Size = size, cameraSize, duration));
        _activeTween = flight;
        if (await flight.WhenOver()) Stop();
    }

    public void CenterCameraImmediately(Vector2 focus) => Camera.Node.Position = new Vector3(focus, Camera.Node.Position.Z);

    /// <summary>The camera stays where it has got to.</summary>
    public void Stop()
    {
        _inputBlock?.Dispose();
        _inputBlock = null;
        _activeTween?.Kill();
        _activeTween = null;
    }

    protected override void OnDestroyed() => Stop();
}
