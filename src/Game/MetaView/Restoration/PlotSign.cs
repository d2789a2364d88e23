using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>Stands on an empty plot and shows what will be there: nobody can build on it.</summary>
public sealed class PlotSign : MetaObjectPart<BaseRuntimeMetaPlacedObjectState>
{
    /// <summary>Its object is the middle of the sign.</summary>
    public required SpriteView Picture { get; init; }

    /// <summary>The largest that the picture may be.</summary>
    public Vector2 Room { get; init; }

    protected override void Begin()
    {
        if (Town.Templates.GetMetaShopIcon(State.Type) is not { } picture) return;
        float scale = Math.Min(Room.X / picture.Area.Width, Room.Y / picture.Area.Height);
        Picture.Sprite = picture;
        Picture.Node.LocalScale = new Vector2(scale);
        Picture.Node.LocalPosition -= new Vector3(picture.Area.Center - picture.Pivot, 0) * scale;
    }
}
