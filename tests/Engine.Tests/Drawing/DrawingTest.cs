using System.Numerics;

namespace Tillory.Engine.Tests.Drawing;

/// <summary>A world seen by one camera that shows 200 by 100 units around its middle on 400 by 200 pixels.</summary>
public abstract class DrawingTest : WorldTest
{
    private readonly DrawList _list = new();

    protected DrawingTest()
    {
        Screen.SetSize(400, 200);
        Camera = new Node("camera").Add<Camera>();
        Camera.Size = 50;
    }

    protected Camera Camera { get; }

    /// <summary>A picture of that size on a texture of its own, with its pivot in the middle.</summary>
    protected static Sprite Picture(float width, float height, Border border = default) => new(new Texture(64, 64), new Rect(0, 0, 1, 1))
    {
        Size = new Vector2(width, height),
        Area = new Rect(0, 0, width, height),
        Pivot = new Vector2(width / 2, height / 2),
        Border = border,
    };

    protected static SpriteView Show(string name, Sprite? sprite = null, Node? parent = null)
    {
        SpriteView view = new Node(name, parent).Add<SpriteView>();
        view.Sprite = sprite ?? Picture(10, 10);
        view.Sprite.Texture.Name = name;
        return view;
    }

    protected DrawList Draw()
    {
        World.Draw(_list);
        return _list;
    }

    /// <summary>The names of what is drawn, from back to front.</summary>
    protected string Drawn() => string.Join(' ', Draw().Batches.Select(batch => batch.Texture?.Name ?? "-"));
}
