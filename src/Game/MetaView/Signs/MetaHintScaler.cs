using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>What hangs over the town is as large on the screen at every zoom.</summary>
public sealed class MetaHintScaler : GameComponent
{
    protected override void OnEnabled()
    {
        Camera.MainViewChanged += Fit;
        Fit();
    }

    protected override void OnDisabled() => Camera.MainViewChanged -= Fit;

    private void Fit()
    {
        if (Camera.Main is { } camera) Node.LocalScale = new Vector2(camera.Size / MetaCommonComponents.DefaultCameraSize);
    }
}
