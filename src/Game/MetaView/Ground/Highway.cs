using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>Lays a straight road that belongs to nobody's town.</summary>
public sealed class Highway : BaseTownComponent
{
    /// <summary>The first cell.</summary>
    public Vector2 From { get; init; }

    /// <summary>The last cell.</summary>
    public Vector2 To { get; init; }

    [MetaObjectType] public required string RoadType { get; init; }

    protected override void InitInternal(MetaCommonComponents town)
    {
        if (town.Templates.GetMetaRoadTile(RoadType) is not { } tile) return;
        for (int x = (int)From.X; x <= To.X; x++)
            for (int y = (int)From.Y; y <= To.Y; y++) town.Roads.SetJoined(x, y, tile);
    }
}
