using System.Numerics;

namespace Tillory.Gallery;

/// <summary>The world moves with the pointer; the wheel or two fingers bring it nearer.</summary>
public sealed class LookAround : Component, IUpdate, IDragged
{
    private const float NearestSize = 390, FarthestSize = 1050, SizePerNotch = 80;

    /// <summary>What is under the pointer stays there.</summary>
    public void OnDragged(Touch touch)
    {
        if (Pointer.Fingers.Count < 2) Camera.Main!.Node.Position -= touch.WorldPosition - Touch.ToWorld(touch.Position - touch.Delta);
    }

    public void Update()
    {
        Camera camera = Camera.Main!;
        float zoom = Pointer.Fingers is [var a, var b]
            ? Vector2.Distance(a.Position - a.Delta, b.Position - b.Delta) / Math.Max(1, Vector2.Distance(a.Position, b.Position))
            : 1 - Pointer.Wheel * SizePerNotch / camera.Size;
        camera.Size = Math.Clamp(camera.Size * zoom, NearestSize, FarthestSize);
    }
}
