using System.Numerics;
using Tillory.Engine;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Fits the kitchen into windows of every shape.</summary>
public sealed class FarmCameraController : GameComponent
{
    private const float Narrowest = 4f / 3, Usual = 16f / 9, Widest = 13f / 6;
    private const float UsualSize = 768, SizeToAddWhenNarrow = 122, Side = -50, Height = -38, Depth = -10;

    public void Init(Camera camera)
    {
        float aspect = Math.Clamp(camera.Aspect, Narrowest, Widest);
        float narrowness = Math.Clamp((Usual - aspect) / (Usual - Narrowest), 0, 1);
        if (narrowness > 0) camera.Size = UsualSize + SizeToAddWhenNarrow * narrowness;
        camera.Node.Position = new Vector3(Side * Math.Clamp((Widest - aspect) / (Widest - Usual), 0, 1), Height * (1 - narrowness), Depth);
    }
}
