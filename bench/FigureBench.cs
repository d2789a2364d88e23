/*
 * Builds one walking figure in code and lets 200 players share its data. Start has to run first,
 * as it makes the players and sets them walking. AdvanceAndPose and AdvanceAndDraw both move each
 * player by a sixtieth of a second, and the second also fills a draw list; nothing reaches a
 * screen. The players keep their time between calls, so the calls meet different moments of the
 * walk.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;

namespace Tillory.Bench;

/// <summary>
/// A street full of people: 200 figures of 15 bones move and take their pose, beside a bare loop that turns as many bones. Has to take about a millisecond.
/// </summary>
public class FigureBench
{
    private const int Count = 200;
    private const int Bones = 15;

    private readonly Matrix3x2[] _bare = new Matrix3x2[Count * Bones];
    private readonly DrawList _list = new();
    private FigurePlayer[] _players = [];
    private float _turn;

    [GlobalSetup]
    public void Start()
    {
        // Five keys, a fifth of a second apart, cover the .8 seconds of the walk.
        float[] times = [0, .2f, .4f, .6f, .8f];
        var part = new Sprite(new Texture(64, 64), new Rect(0, 0, 1, 1))
        {
            Size = new Vector2(30, 30),
            Area = new Rect(0, 0, 30, 30),
            Pivot = new Vector2(15, 15),
        };
        // A turn has one number for each key, so five in all; a move or a scale has two, so ten.
        var walk = new FigureAnimation
        {
            Name = "walk", Duration = .8f, Alphas = [], Pictures = [], Events = [new FigureEvent(.4f, "step")],
            Bones = [.. Enumerable.Range(0, Bones).Select(bone => new BoneTimeline(bone, BoneChannel.Turn, times, [0, .3f, 0, -.3f, 0])),
                new BoneTimeline(0, BoneChannel.Move, times, [0, 0, 0, 4, 0, 0, 0, 4, 0, 0]),
                new BoneTimeline(1, BoneChannel.Scale, times, [1, 1, 1, .97f, 1, 1, 1, .97f, 1, 1])],
        };
        // The parent of a bone is (bone + 2) / 3 - 1 in whole numbers: bone 0 gets -1, bones 1 to
        // 3 get 0, and bone 14 gets 4. A parent thus stands before its children.
        var data = new FigureData
        {
            Bones = [.. Enumerable.Range(0, Bones).Select(bone => new FigureBone($"bone{bone}", (bone + 2) / 3 - 1, new Vector2(5, 20), new Vector2(5, 20)))],
            Slots = [.. Enumerable.Range(0, Bones).Select(bone => new FigureSlot($"slot{bone}", bone, 0))],
            Pictures = [part], Skins = [], Animations = [walk], DefaultMix = 0, Mixes = [],
        };
        _players = [.. Enumerable.Range(0, Count).Select(_ => new FigurePlayer { Data = data })];
        foreach (FigurePlayer player in _players) player.Play("walk", true);
    }

    [Benchmark(Baseline = true)]
    public Matrix3x2 BareBones()
    {
        _turn += 1 / 60f;
        // Each product needs the one before it, so the loop cannot skip ahead.
        for (int i = 1; i < _bare.Length; i++)
        {
            (float sin, float cos) = MathF.SinCos(_turn + i);
            _bare[i] = new Matrix3x2(cos, sin, -sin, cos, 5, 20) * _bare[i - 1];
        }
        // Returned so that the work counts as used and is not optimised away.
        return _bare[^1];
    }

    [Benchmark]
    public void AdvanceAndPose()
    {
        foreach (FigurePlayer player in _players)
        {
            player.Advance(1 / 60f);
            player.Bone("bone0");
        }
    }

    [Benchmark]
    public void AdvanceAndDraw()
    {
        // Emptied first, or the list would grow with each call.
        _list.Clear();
        foreach (FigurePlayer player in _players)
        {
            player.Advance(1 / 60f);
            player.Draw(_list, Matrix3x2.Identity, Color.White);
        }
    }
}
