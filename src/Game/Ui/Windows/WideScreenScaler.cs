using System.Numerics;

namespace Tillory.Ui;

/// <summary>Makes the content of a large window smaller on wide screens, which have less height.</summary>
public sealed class WideScreenScaler : GameComponent
{
    /// <summary>Up to this shape of the screen the object keeps its size; from there on it shrinks towards <see cref="MinScale"/>.</summary>
    public float FullRatio { get; init; } = 1.84f;

    public float MinRatio { get; init; } = 2.16f;
    public float MinScale { get; init; } = .91f;

    protected override void OnEnabled()
    {
        Camera.MainViewChanged += Fit;
        Fit();
    }

    protected override void OnDisabled() => Camera.MainViewChanged -= Fit;

    private void Fit()
    {
        Vector2 screen = Camera.Main?.Pixels.Size ?? Screen.Size;
        Node.LocalScale = new Vector2(float.Lerp(1, MinScale, Math.Clamp((screen.X / screen.Y - FullRatio) / (MinRatio - FullRatio), 0, 1)));
    }
}
