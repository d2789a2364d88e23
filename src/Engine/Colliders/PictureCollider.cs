using System.Numerics;

namespace Tillory.Engine;

/// <summary>The area of the pictures that its object, and all below it, show at the moment.</summary>
public sealed class PictureCollider : Collider
{
    private readonly List<SpriteView> _pictures = [];

    private protected override bool Covers(Vector2 point)
    {
        Vector3 world = Node.ToWorld(new Vector3(point, 0));
        _pictures.Clear();
        Node.GetAllBelow(_pictures);
        foreach (SpriteView picture in _pictures)
            if (picture.IsActiveAndEnabled && picture.Covers(world)) return true;
        return false;
    }
}
