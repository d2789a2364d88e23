using System.Numerics;

namespace Tillory.Tests.MetaView;

/// <summary>Which side of somebody one sees, from the way they look.</summary>
public sealed class RotationTests
{
    [Theory]
    [InlineData(0, 1, -30, 0, 0, "back")]
    [InlineData(2, 2, -30, 45, -30, "back, mirrored")]
    [InlineData(5, 0, 0, 90, -30, "front, mirrored")]
    [InlineData(1, -1, 30, 135, -30, "front, mirrored")]
    [InlineData(0, -3, 30, 180, 0, "front")]
    [InlineData(-1, -1, 30, 225, 30, "front")]
    [InlineData(-1, 1, -30, 315, 30, "back")]
    [InlineData(0, 0, -30, 0, 0, "back")]
    public void People_turn_to_where_they_go(float x, float y, float forward, float heading, float sideways, string side)
    {
        var from = new Vector2(100, -50);
        Vector3 rotation = MetaRotationHelper.GetRotation(from, from + new Vector2(x, y));
        Near(new Vector3(forward, heading, sideways), rotation);
        Assert.Equal(side, (MetaRotationHelper.IsFront(rotation) ? "front" : "back") + (MetaRotationHelper.IsMirrored(rotation) ? ", mirrored" : ""));
    }

    [Theory]
    [InlineData(-45, -30, 315, 30)]
    [InlineData(22.5f, -30, 22.5f, -15)]
    [InlineData(360, -30, 0, 0)]
    [InlineData(787.5f, -15, 67.5f, -30)]
    public void Any_angle_will_do(float angle, float forward, float heading, float sideways) =>
        Near(new Vector3(forward, heading, sideways), MetaRotationHelper.GetRotation(angle));

    private static void Near(Vector3 expected, Vector3 actual) => Assert.True(Vector3.Distance(expected, actual) < .01f, $"{actual} instead of {expected}");
}
