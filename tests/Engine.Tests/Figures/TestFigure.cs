using System.Numerics;

namespace Tillory.Engine.Tests.Figures;

/// <summary>
/// A man 150 high: his body stands on the pivot, an arm 40 long hangs on its shoulder, and at its end there is room for something in the hand.
/// </summary>
internal static class TestFigure
{
    public static FigureData Create() => new()
    {
        Name = "man",
        Bones =
        [
            new FigureBone("body", -1, new Vector2(0, 50), new Vector2(0, 50)),
            new FigureBone("arm", 0, new Vector2(20, 60), new Vector2(20, 110)),
            new FigureBone("hand", 1, new Vector2(40, 0), new Vector2(60, 110)),
        ],
        Slots = [new FigureSlot("body", 0, 0), new FigureSlot("arm", 1, 1), new FigureSlot("hand", 2, -1)],
        Pictures = [Part("body", 0, 0, 40, 150), Part("arm", 20, 105, 40, 10), Part("hook", 20, 105, 50, 10)],
        Skins = [new FigureSkin("pirate", [0, 2, 2])],
        DefaultMix = 0,
        Mixes = [new FigureMix(4, 5, .2f)],
        Animations =
        [
            Animation("work", 1, new FigureEvent(.3f, "hit")),
            Animation("wait", .5f, new FigureEvent(0, "tick")),
            Animation("rest", 2),
            new FigureAnimation
            {
                Name = "wave", Duration = 1, Events = [],
                Bones = [new BoneTimeline(1, BoneChannel.Turn, [0, 1], [0, MathF.PI / 2]), new BoneTimeline(0, BoneChannel.Move, [.5f, 1], [0, 0, 10, 20])],
                Alphas = [new AlphaTimeline(0, [0, .5f, 1], [1, 0, 1])],
                Pictures = [new PictureTimeline(1, [.5f, .75f], [2, -1])],
            },
            Held("up", MathF.PI * 1.5f),
            Held("down", 0),
        ],
    };

    // Keeps the arm turned.
    private static FigureAnimation Held(string name, float turn) => new()
    {
        Name = name, Duration = 1, Events = [], Alphas = [], Pictures = [], Bones = [new BoneTimeline(1, BoneChannel.Turn, [0], [turn])],
    };

    private static FigureAnimation Animation(string name, float duration, params FigureEvent[] events) =>
        new() { Name = name, Duration = duration, Bones = [], Alphas = [], Pictures = [], Events = events };

    // A picture whose lower left corner lies there in the setup pose.
    private static Sprite Part(string name, float x, float y, float width, float height) => new(new Texture(64, 64), new Rect(0, 0, 1, 1))
    {
        Name = name, Size = new Vector2(width, height), Area = new Rect(0, 0, width, height), Pivot = new Vector2(-x, -y),
    };
}
