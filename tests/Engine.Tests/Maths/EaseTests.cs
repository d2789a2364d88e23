/*
 * Checks the easing curves by parsing their names and sampling them at the quarters, and checks
 * that a stronger elastic ease swings further while its two ends stay put.
 */
namespace Tillory.Engine.Tests.Maths;

public class EaseTests
{
    [Theory]
    [InlineData("Linear", .25f, .5f, .75f)]
    [InlineData("InSine", .0761f, .2929f, .6173f)]
    [InlineData("OutQuad", .4375f, .75f, .9375f)]
    [InlineData("inOutCubic", .0625f, .5f, .9375f)]
    [InlineData("InBack", -.0641f, -.0877f, .1826f)]
    [InlineData("OutBounce", .4727f, .7656f, .9727f)]
    [InlineData("InOutBounce", .1172f, .5f, .8828f)]
    [InlineData("OutElastic", .9116f, 1.0156f, 1.0055f)]
    public void An_ease_begins_at_nothing_and_ends_at_the_whole(string name, float quarter, float half, float threeQuarters)
    {
        // One row is written inOutCubic, so parsing has to accept a small first letter too.
        Assert.True(Ease.TryParse(name, out Ease ease));
        float[] expected = [0, quarter, half, threeQuarters, 1];
        for (int i = 0; i < expected.Length; i++) Assert.Equal(expected[i], ease.At(i / 4f), .0001f);
    }

    [Fact]
    public void An_elastic_ease_swings_as_far_as_it_is_told()
    {
        // The highest of 101 samples counts as the peak; even the weakest has to pass the target
        // of 1 by more than .2.
        float[] peaks = [.. new[] { 1, 1.5f, 3 }.Select(amplitude => Enumerable.Range(0, 101).Max(i => Ease.Elastic(amplitude).At(i / 100f)))];
        Assert.True(peaks[0] > 1.2f && peaks[1] > peaks[0] && peaks[2] > peaks[1]);
        Assert.Equal((0, 1), (Ease.Elastic(1.5f, .5f).At(0), Ease.Elastic(1.5f, .5f).At(1)));
    }
}
