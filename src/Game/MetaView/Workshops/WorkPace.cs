namespace Tillory.Common.Meta;

/// <summary>How the steps of a workshop share the time that a product takes.</summary>
/// <param name="Begin">Seconds for getting ready.</param>
/// <param name="Work">Seconds between that and the last steps. 0 when there is no time for it.</param>
/// <param name="Speed">So fast or slow everything has to go.</param>
internal readonly record struct WorkPace(float Begin, float Work, float Speed)
{
    private const float Moment = 1e-3f;

    /// <summary>As it was drawn, with as much work in between as there is time for. Only what is too long for the time goes faster.</summary>
    public static WorkPace Fit(float time, float begin, float end)
    {
        float work = time - begin - end;
        return work > 0 ? new WorkPace(begin, work, 1) : new WorkPace(begin, 0, (begin + end) / time);
    }

    /// <summary>For work that must not be broken off within a pass: all goes a little slower, or faster if there is no time left over after one pass.</summary>
    public static WorkPace FitPasses(float time, float begin, float pass, float end)
    {
        float work = pass * Math.Max(1, MathF.Ceiling((time - begin - end) / pass - Moment) - 1);
        return new WorkPace(begin, work, (begin + work + end) / time);
    }
}
