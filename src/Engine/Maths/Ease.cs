using System.Reflection;

namespace Tillory.Engine;

/// <summary>How a motion spreads its way over its time. Written by its name: "OutBack".</summary>
public sealed class Ease
{
    private const float Overshoot = 1.70158f;

    public static readonly Ease Linear = new(t => t);
    public static readonly Ease InSine = new(t => 1 - MathF.Cos(t * MathF.PI / 2));
    public static readonly Ease OutSine = Out(InSine);
    public static readonly Ease InOutSine = InOut(InSine);
    public static readonly Ease InQuad = new(t => t * t);
    public static readonly Ease OutQuad = Out(InQuad);
    public static readonly Ease InOutQuad = InOut(InQuad);
    public static readonly Ease InCubic = new(t => t * t * t);
    public static readonly Ease OutCubic = Out(InCubic);
    public static readonly Ease InOutCubic = InOut(InCubic);

    /// <summary>Goes a little the wrong way first; the Out form goes a little too far.</summary>
    public static readonly Ease InBack = new(t => t * t * ((Overshoot + 1) * t - Overshoot));
    public static readonly Ease OutBack = Out(InBack);
    public static readonly Ease InOutBack = InOut(InBack);

    public static readonly Ease OutBounce = new(Bounce);
    public static readonly Ease InBounce = Out(OutBounce);
    public static readonly Ease InOutBounce = InOut(InBounce);

    public static readonly Ease OutElastic = Elastic();
    public static readonly Ease InElastic = Out(OutElastic);
    public static readonly Ease InOutElastic = InOut(InElastic);

    private static readonly Dictionary<string, Ease> Names = typeof(Ease).GetFields(BindingFlags.Public | BindingFlags.Static)
        .ToDictionary(field => field.Name, field => (Ease)field.GetValue(null)!, StringComparer.OrdinalIgnoreCase);

    private readonly Func<float, float> _shape;

    private Ease(Func<float, float> shape) => _shape = shape;

    /// <summary>What a motion uses that names none.</summary>
    public static Ease Default => OutQuad;

    /// <summary>Shoots past its end and swings to rest there.</summary>
    /// <param name="amplitude">How far it swings; 1 is the least.</param>
    /// <param name="period">How long a swing takes, as a share of the whole time; 0 leaves it to the ease.</param>
    public static Ease Elastic(float amplitude = 1, float period = 0)
    {
        amplitude = Math.Max(1, amplitude);
        if (period <= 0) period = .3f;
        float turn = 2 * MathF.PI / period, shift = MathF.Asin(1 / amplitude);
        return new Ease(t => t switch
        {
            <= 0 => 0,
            >= 1 => 1,
            _ => 1 + amplitude * MathF.Pow(2, -10 * t) * MathF.Sin(t * turn - shift),
        });
    }

    public float At(float share) => _shape(share);

    public static bool TryParse(string name, out Ease ease) => Names.TryGetValue(name, out ease!);

    private static Ease Out(Ease ease) => new(t => 1 - ease._shape(1 - t));

    private static Ease InOut(Ease ease) => new(t => t < .5f ? ease._shape(2 * t) / 2 : 1 - ease._shape(2 - 2 * t) / 2);

    private static float Bounce(float t)
    {
        const float height = 7.5625f, width = 2.75f;
        return t switch
        {
            < 1 / width => height * t * t,
            < 2 / width => height * (t -= 1.5f / width) * t + .75f,
            < 2.5f / width => height * (t -= 2.25f / width) * t + .9375f,
            _ => height * (t -= 2.625f / width) * t + .984375f,
        };
    }
}
