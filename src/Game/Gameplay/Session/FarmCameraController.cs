using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Fits the kitchen into windows of every shape, also when the player changes it.</summary>
public sealed class FarmCameraController : GameComponent
{
    private const float Narrowest = 4f / 3, Usual = 16f / 9, Widest = 13f / 6;
    private const float SizeOfNarrowest = 890, Side = -50, Height = -38, Depth = -10;

    private Camera _camera = null!;
    private float _usualSize;

    public void Init(Camera camera)
    {
        _camera = camera;
        _usualSize = camera.Size;
        Screen.Resized += Fit;
        Fit();
    }

    protected override void OnDestroyed() => Screen.Resized -= Fit;

    private void Fit()
    {
        float aspect = Math.Clamp(_camera.Aspect, Narrowest, Widest);
        float narrowness = Math.Clamp((Usual - aspect) / (Usual - Narrowest), 0, 1);
        _camera.Size = float.Lerp(_usualSize, SizeOfNarrowest, narrowness);
        _camera.Node.Position = new Vector3(Side * Math.Clamp((Widest - aspect) / (Widest - Usual), 0, 1), Height * (1 - narrowness), Depth);
    }
}
