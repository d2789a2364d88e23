/*
 * Shows motions side by side for comparison by eye. OnStarted builds two columns: on the left a
 * labelled row for each entry of Eases, whose picture runs across, and further right one labelled
 * picture for each entry of Ways. Show and Write make the nodes as children of this component's
 * node, so places are local to it. Each motion loops with a short pause, and nothing has to be
 * updated by hand afterwards.
 */
using System.Numerics;

namespace Tillory.Gallery;

/// <summary>A row for each ease, on which a picture goes from left to right; and a column of pictures that each move in a way of their own.</summary>
public sealed class MotionShow : Component
{
    private const float RowHeight = 78, Left = -560, Right = 560, WaysAt = 1150;

    /// <summary>
    /// Each entry is a function because a motion belongs to a node, which exists only once
    /// OnStarted has made it. The jumps aim at the node's own place, so the picture lands where it
    /// began and the loop doesn't drift.
    /// </summary>
    private static readonly (string Name, Func<Node, Motion> Begin)[] Ways =
    [
        ("Punch", node => node.PunchScale(new Vector2(.3f), .8f)),
        ("Shake", node => node.ShakePlace(new Vector2(40, 0), .8f)),
        ("Jump", node => node.JumpLocallyTo(Place(node), 120, .6f)),
        ("Turn", node => node.TurnBy(360, .8f).Eased(Ease.InOutBack)),
        ("Elastic", node => node.ScaleTo(.5f, 0).Then(node.ScaleTo(1, .6f).Eased(Ease.Elastic(1.2f)))),
        ("Sequence",
            node => node.ScaleTo(new Vector2(1.3f, .7f), .12f)
                .Then(node.JumpLocallyTo(Place(node), 150, .5f))
                .With(node.ScaleTo(1, .15f))
                .With(node.TurnBy(180, .5f))
            .Then(node.ScaleTo(new Vector2(1.3f, .7f), .1f)).Then(node.ScaleTo(1, .3f).Eased(Ease.OutElastic))),
    ];

    public List<string> Eases { get; set; } = [];
    public required Sprite Picture { get; set; }

    protected override void OnStarted()
    {
        for (int i = 0; i < Eases.Count; i++)
        {
            // Rows go down from the top: four eases lie at 156, 78, 0 and -78.
            float height = (Eases.Count / 2f - i) * RowHeight;
            Write(Eases[i], new Vector2(Left - 300, height));
            Node runner = Show(new Vector2(Left, height));
            // A name that can't be parsed keeps its label and a picture that stands still at the
            // left.
            if (Ease.TryParse(Eases[i], out Ease ease))
                runner.MoveLocallyTo(new Vector2(Right, height), 1.2f).Eased(ease).Then(runner.ScaleTo(0, .2f)).Wait(.3f).Looped();
        }
        for (int i = 0; i < Ways.Length; i++)
        {
            // The half step centres the column around zero: six ways lie 202.8 apart, from 507
            // down to -507.
            float height = (Ways.Length / 2f - i - .5f) * RowHeight * 2.6f;
            Write(Ways[i].Name, new Vector2(WaysAt - 300, height));
            Ways[i].Begin(Show(new Vector2(WaysAt, height))).Wait(.6f).Looped();
        }
    }

    private Node Show(Vector2 place)
    {
        var node = new Node("Runner", Node) { LocalPosition = new Vector3(place, 0) };
        node.Add<Image>().Sprite = Picture;
        node.Rect!.Size = new Vector2(RowHeight);
        return node;
    }

    private void Write(string text, Vector2 place)
    {
        Label label = new Node("Name", Node) { LocalPosition = new Vector3(place, 0) }.Add<Label>();
        label.Node.Rect!.Size = new Vector2(400, RowHeight);
        label.Text = text;
        label.Size = 44;
        label.Color = new Color(.3f, .2f, .1f);
    }

    private static Vector2 Place(Node node) => new(node.LocalPosition.X, node.LocalPosition.Y);
}
