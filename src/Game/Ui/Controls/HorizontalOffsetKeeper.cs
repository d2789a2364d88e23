namespace Tillory.Ui;

/// <summary>Keeps something beside the edge of others, however wide they become.</summary>
public sealed class HorizontalOffsetKeeper : GameComponent, ILateUpdate
{
    public required Node Target { get; init; }

    /// <summary>Each stands in the one before it; the first beside the target.</summary>
    [NotNullOrEmptyCollection] public List<Node> Origins { get; init; } = [];

    public float Offset { get; init; }

    /// <summary>At their left edge, not at their right one.</summary>
    public bool KeepLeft { get; init; }

    void ILateUpdate.LateUpdate()
    {
        float edge = Offset;
        foreach (Node node in Origins)
        {
            UiRect origin = node.AddRect();
            edge += origin.AnchoredPosition.X + (KeepLeft ? origin.Local.X : origin.Local.Right);
        }
        UiRect target = Target.AddRect();
        target.Pivot = target.Pivot with { X = KeepLeft ? 1 : 0 };
        target.AnchoredPosition = target.AnchoredPosition with { X = edge };
    }
}
