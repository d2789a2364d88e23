namespace Tillory.Engine.Tests.Maths;

public class CurveTests
{
    [Theory]
    [InlineData("0:0 0.3:1.2 1:1", "-1=0 0=0 0.3=1.2 1=1 9=1")]
    [InlineData("0:2 10:4", "1=2.2 5=3 9=3.8")]
    [InlineData("0:0 1:1 1:5 2:5", "0.5=0.5 1=1 1.001=5 1.5=5")]
    [InlineData("-2.5", "-3=-2.5 7=-2.5")]
    [InlineData("", "0=0 1=0")]
    public void A_curve_goes_through_its_keys(string text, string points)
    {
        Assert.True(Curve.TryParse(text, out Curve curve));
        foreach (string point in points.Split(' '))
        {
            float[] pair = [.. point.Split('=').Select(float.Parse)];
            Assert.Equal(pair[1], curve.At(pair[0]), .0001f);
        }
    }

    [Theory]
    [InlineData("0:0 x:1")]
    [InlineData("0:0 1")]
    [InlineData("1:0 0:1")]
    [InlineData("0:NaN")]
    [InlineData("1:2:3")]
    public void What_is_no_curve_is_refused(string text) => Assert.False(Curve.TryParse(text, out _));

    [Fact]
    public void Between_two_keys_a_curve_stays_between_their_values()
    {
        Assert.True(Curve.TryParse("0:0 0.1:10 0.9:10.5 1:0 1.5:0.1 3:40", out Curve curve));
        for (int i = 1; i < curve.Keys.Count; i++)
        {
            CurveKey a = curve.Keys[i - 1];
            CurveKey b = curve.Keys[i];
            for (float t = 0; t <= 1; t += .01f)
                Assert.InRange(curve.At(a.Time + (b.Time - a.Time) * t), Math.Min(a.Value, b.Value) - .0001f, Math.Max(a.Value, b.Value) + .0001f);
        }
    }
}
