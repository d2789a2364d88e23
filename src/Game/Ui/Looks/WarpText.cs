using System.Numerics;

namespace Tillory.Ui;

/// <summary>Bends a text along a curve: each letter is lifted and leans with it.</summary>
public sealed class WarpText : GameComponent, ILateUpdate
{
    private const float Step = .0001f;

    // A text that is set anew stands straight again.
    private (string, Rect, Color, float) _bent;

    public required Label Label { get; init; }

    /// <summary>How high each part of the text stands, from its left end at 0 to its right end at 1.</summary>
    public Curve VertexCurve { get; init; } = new(new CurveKey(0, 0), new CurveKey(.25f, 2), new CurveKey(.5f, 0), new CurveKey(.75f, 2), new CurveKey(1, 0));

    /// <summary>Units for each 1 of the curve.</summary>
    public float CurveScale { get; init; } = 1;

    void ILateUpdate.LateUpdate()
    {
        Rect bounds = Label.TextBounds;
        var now = (Label.Text, bounds, Label.Color, Canvas.Of(Node)?.PixelsPerUnit ?? 1);
        if (now == _bent || bounds.Width <= 0) return;
        _bent = now;
        Label.ResetLetters();
        foreach (ref TextLetter letter in Label.Letters) Bend(ref letter, bounds);
    }

    private void Bend(ref TextLetter letter, Rect bounds)
    {
        var pivot = new Vector2((letter.LowerLeft.X + letter.UpperRight.X) / 2, letter.BaseLine);
        float at = (pivot.X - bounds.X) / bounds.Width, height = HeightAt(at);
        float lean = MathF.Atan2(HeightAt(at + Step) - height, Step * bounds.Width);
        Matrix3x2 bend = Matrix3x2.CreateRotation(lean, pivot) * Matrix3x2.CreateTranslation(0, height);
        letter.LowerLeft = Vector2.Transform(letter.LowerLeft, bend);
        letter.UpperLeft = Vector2.Transform(letter.UpperLeft, bend);
        letter.UpperRight = Vector2.Transform(letter.UpperRight, bend);
        letter.LowerRight = Vector2.Transform(letter.LowerRight, bend);
    }

    private float HeightAt(float share) => VertexCurve.At(share) * CurveScale;
}
