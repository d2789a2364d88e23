namespace Tillory.Tests.MetaView;

/// <summary>The town's small figures move in turn.</summary>
public sealed class SmallFigureTests : WorldTest
{
    private static readonly FigureData Flag = new()
    {
        Bones = [], Slots = [], Pictures = [], Skins = [], DefaultMix = 0, Mixes = [],
        Animations = [new FigureAnimation { Name = "wave", Duration = 100, Bones = [], Alphas = [], Pictures = [], Events = [] }],
    };

    [Fact]
    public void Each_moves_every_other_frame_by_all_the_time_since()
    {
        var turns = new Node("Town").Add<MetaAnimationsOptimizationHelper>();
        MetaOptimizedAnimation[] flags = [.. Enumerable.Range(0, 5).Select(_ => Raise())];
        foreach (MetaOptimizedAnimation flag in flags) turns.RegisterAnimation(flag);
        Step(.1f, frames: 4);
        for (int frame = 0; frame < 4; frame++)
        {
            float[] before = Times();
            Step(.1f);
            float[] steps = [.. Times().Zip(before, static (now, then) => MathF.Round(now - then, 3))];
            // Three have their turn in one frame, two in the next.
            Assert.Equal(steps[0] > 0 ? [.2f, 0, .2f, 0, .2f] : [0, .2f, 0, .2f, 0], steps);
        }

        // One that is switched off waits, one that is gone is forgotten.
        flags[0].Node.Active = false;
        turns.UnregisterAnimation(flags[1]);
        float[] last = Times();
        Step(.1f, frames: 2);
        Assert.Equal([0, 0, .2f, .2f, .2f], Times().Zip(last, static (now, then) => MathF.Round(now - then, 3)));

        float[] Times() => [.. flags.Select(static flag => flag.SkeletonAnimation.Player.Current!.Time)];
    }

    private static MetaOptimizedAnimation Raise()
    {
        var node = new Node("Flag");
        FigureView figure = node.Add(new FigureView { Figure = Flag, Animation = "wave", Loop = true });
        return node.Add(new MetaOptimizedAnimation { SkeletonAnimation = figure });
    }
}
