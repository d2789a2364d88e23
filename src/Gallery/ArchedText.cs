/*
 * Moves the corners of the letters once, at the start, each by its own x, so that letters away
 * from the middle slant along the arch.
 */
namespace Tillory.Gallery;

/// <summary>Bends a line of text over an arch, letter by letter.</summary>
public sealed class ArchedText : Component
{
    public required Label Label { get; set; }
    public float Height { get; set; } = 90;

    protected override void OnStarted()
    {
        Rect bounds = Label.TextBounds;
        foreach (ref TextLetter letter in Label.Letters)
        {
            letter.LowerLeft.Y += Lift(letter.LowerLeft.X);
            letter.UpperLeft.Y += Lift(letter.UpperLeft.X);
            letter.UpperRight.Y += Lift(letter.UpperRight.X);
            letter.LowerRight.Y += Lift(letter.LowerRight.X);
        }

        float Lift(float x)
        {
            float share = (x - bounds.Center.X) / (bounds.Width / 2);
            // A parabola: share is -1 and 1 at the ends of the text and 0 in the middle. With a
            // Height of 90 the middle rises by 90, a point halfway to an end by 67.5, and the ends
            // not at all.
            return Height * (1 - share * share);
        }
    }
}
