/*
 * Keeps the running tint fades in one static list. Start adds a fade or sets the tint at once,
 * Advance moves them on by the time passed, and Reset drops them, leaving the tints as they stand.
 */
namespace Tillory.Engine;

/// <summary>A graphic's way from one tint to another.</summary>
internal struct TintFade
{
    private static readonly List<TintFade> Running = [];

    private Graphic _graphic;
    private Color _from, _to;
    private float _seconds, _passed;

    public static void Start(Graphic graphic, Color tint, float seconds)
    {
        // Dropping the older fade keeps two from writing the same Tint.
        Running.RemoveAll(fade => fade._graphic == graphic);
        if (seconds <= 0 || !graphic.IsActiveAndEnabled) graphic.Tint = tint;
        else if (graphic.Tint != tint) Running.Add(new TintFade { _graphic = graphic, _from = graphic.Tint, _to = tint, _seconds = seconds });
    }

    public static void Advance(float seconds)
    {
        int kept = 0;
        for (int i = 0; i < Running.Count; i++)
        {
            TintFade fade = Running[i];
            fade._passed += seconds;
            float share = Math.Min(1, fade._passed / fade._seconds);
            fade._graphic.Tint = Color.Lerp(fade._from, fade._to, share);
            // The fade is a copy, so its new time must be written back. This also closes gaps: if
            // the second of three ends, the third moves to index 1.
            if (share < 1) Running[kept++] = fade;
        }
        Running.RemoveRange(kept, Running.Count - kept);
    }

    public static void Reset() => Running.Clear();
}
