namespace QN.Utils;

/// <summary>Knows the camera through which the player looks at the game, and tells when it is another one or sees something else.</summary>
public sealed class CameraUtility : SingleBehaviour<CameraUtility>
{
    public EventBus<Camera?> OnCameraChanged { get; } = new();

    /// <summary>Its size, its shape or its place.</summary>
    public EventBus OnCameraParamsChanged { get; } = new();

    public Camera? Camera => Camera.Main;

    protected override void OnCreated()
    {
        base.OnCreated();
        Camera.MainChanged += OnCameraChanged.Fire;
        Camera.MainViewChanged += OnCameraParamsChanged.Fire;
    }

    protected override void OnDestroyed()
    {
        Camera.MainChanged -= OnCameraChanged.Fire;
        Camera.MainViewChanged -= OnCameraParamsChanged.Fire;
    }
}
