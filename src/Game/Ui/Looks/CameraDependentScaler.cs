using System.Numerics;

namespace Tillory.Ui;

/// <summary>Looks equally large however much of the world the camera shows.</summary>
public class CameraDependentScaler : GameComponent
{
    private Vector2 _originalScale;

    /// <summary>The camera's size at which the object is as large as it was made.</summary>
    public float ReferenceSize { get; set; } = 768;

    protected override void OnCreated() => _originalScale = Node.LocalScale;

    protected override void OnEnabled()
    {
        Camera.MainViewChanged += Fit;
        Fit();
    }

    protected override void OnDisabled() => Camera.MainViewChanged -= Fit;

    private void Fit()
    {
        if (Camera.Main is { } camera) Node.LocalScale = _originalScale * (camera.Size / ReferenceSize);
    }
}
