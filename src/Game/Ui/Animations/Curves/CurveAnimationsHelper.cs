namespace Tillory.Ui;

public static class CurveAnimationsHelper
{
    /// <summary>Lets all of them run, each from the second of its first key. What they move stands there already.</summary>
    public static Motion Follow(this Motion sequence, List<BaseCurveAnim> anims)
    {
        foreach (BaseCurveAnim anim in anims)
        {
            anim.Evaluate(anim.MinTime);
            sequence.At(anim.MinTime, anim.GetTween());
        }
        return sequence;
    }
}
