/*
 * Builds a page from a JSON text of the bundle "gallery". Open parses it, makes a camera and a
 * canvas, then the optional background and shade, then the items in their order. Add gives each
 * item a node and hands it to AddText, AddFigure or AddPicture, whichever fits. The small readers
 * at the end return null for an absent property, and their callers supply the defaults; a value of
 * the wrong JSON type, such as a number where text is expected, throws.
 */
using System.Numerics;
using System.Text.Json;

namespace Tillory.Gallery;

/// <summary>A screen of the game as the artists composed it from pictures, figures and texts.</summary>
public static class ComposedPage
{
    /// <summary>
    /// AddFigure takes the first of these that the figure has, so one with both "wait" and "idle"
    /// gets "idle".
    /// </summary>
    private static readonly string[] CalmAnimations = ["idle", "idle1", "wait", "sit"];

    /// <summary>Opens the page on a canvas of its own. None when there is no such page.</summary>
    public static Node? Open(string name)
    {
        // Leaves before any node is made, so asking for an unknown page changes nothing in the
        // scene.
        if (Assets.LoadBundle("gallery")?.Load<TextAsset>(name) is not { } asset) return null;
        using JsonDocument document = JsonDocument.Parse(asset.Text);
        JsonElement page = document.RootElement;
        new Node("Camera").Add<Camera>().Background = new Color(.55f, .8f, .37f);
        // Only a "size" of exactly two numbers is used; otherwise the reference is 3014 by 1695.
        Node canvas = new Node(name).Add(new Canvas { Reference = Numbers(page, "size") is [var width, var height]
            ? new Vector2(width, height)
            : new Vector2(3014, 1695) }).Node;
        if (Text(page, "back") is { } back) AddBackground(canvas, back);
        if (Number(page, "dim") is { } dim) Fill(new Node("Shade", canvas)).Add<Veil>().Color = new Color(.12f, .08f, .04f, dim);
        foreach (JsonElement item in page.GetProperty("items").EnumerateArray()) Add(canvas, item);
        return canvas;
    }

    private static void AddBackground(Node canvas, string picture)
    {
        Node node = Fill(new Node("Background", canvas));
        Image image = node.Add<Image>();
        image.Sprite = Assets.Find<Sprite>(picture);
        // Without a sprite there is no ratio to fit, so the node keeps an image without a picture.
        if (image.Sprite is not { } sprite) return;
        AspectFitter fitter = node.Add<AspectFitter>();
        fitter.Fit = AspectFit.Cover;
        fitter.Ratio = sprite.Size.X / sprite.Size.Y;
    }

    private static void Add(Node canvas, JsonElement item)
    {
        string? picture = Text(item, "picture");
        float[] at = Numbers(item, "at") ?? [0, 0];
        // The name falls back to the picture's and then to "Text". The sign of "turn" is reversed:
        // 30 in the page becomes a rotation of -30.
        var node = new Node(Text(item, "name") ?? picture ?? "Text", canvas)
        {
            LocalPosition = new Vector3(at[0], at[1], 0),
            LocalRotation = -(Number(item, "turn") ?? 0),
        };
        // Text wins over a picture. A picture is written as bundle/name and tried as a figure from
        // a bundle that is already loaded, then as a sprite. If nothing fits, the node stays
        // empty.
        if (Text(item, "text") is { } text) AddText(node, item, text);
        else if (picture != null && Assets.Loaded(picture.Split('/')[0])?.Load<FigureData>(picture.Split('/')[1]) is { } figure) AddFigure(node, item, figure);
        else if (picture != null && Assets.Find<Sprite>(picture) is { } sprite) AddPicture(node, item, sprite);
    }

    private static void AddPicture(Node node, JsonElement item, Sprite sprite)
    {
        Image image = node.Add<Image>();
        image.Sprite = sprite;
        image.Color = ColorOf(item);
        if (Number(item, "fill") is { } fill)
        {
            image.Fill = ImageFill.Clockwise;
            image.FillAmount = fill;
        }
        // "size" has two meanings, told apart by its length. One number, as in [2], scales the
        // node and leaves the rect at the sprite's size; two, as in [300, 100], set the rect and
        // leave the scale at 1.
        node.LocalScale = ScaleOf(item);
        node.Rect!.Size = Numbers(item, "size") is [var width, var height] ? new Vector2(width, height) : sprite.Size;
        // What is stretched between borders is laid out by its middle, whatever its pivot is.
        if (sprite.Border == default || node.Rect.Size == sprite.Size) node.Rect.Pivot = sprite.Pivot / sprite.Size;
    }

    private static void AddFigure(Node node, JsonElement item, FigureData figure)
    {
        node.LocalScale = ScaleOf(item);
        string? calm = CalmAnimations.FirstOrDefault(name => figure.Animations.Any(animation => animation.Name == name));
        node.Add(new FigureGraphic { Figure = figure, Animation = calm ?? "", Loop = true, Color = ColorOf(item) });
    }

    private static void AddText(Node node, JsonElement item, string text)
    {
        Label label = node.Add<Label>();
        label.Text = text;
        label.Size = Number(item, "font") ?? 48;
        label.Color = Color.TryParse(Text(item, "colour"), out Color color) ? color : new Color(.29f, .18f, .11f);
        if (Color.TryParse(Text(item, "edge"), out Color edge)) label.Edge = edge;
        (label.Align, float pivot) = Text(item, "align") switch
        {
            "left" => (HorizontalAlign.Left, 0f),
            "right" => (HorizontalAlign.Right, 1f),
            _ => (HorizontalAlign.Center, .5f),
        };
        // The pivot goes with the alignment, so "at" marks the left end, the middle or the right
        // end of the text. Changing one without the other would shift the text by up to its whole
        // width, 3000 by default.
        node.Rect!.Pivot = new Vector2(pivot, .5f);
        node.Rect.Size = new Vector2(Number(item, "width") ?? 3000, label.Size * 2);
    }

    /// <summary>Makes an object as large as its parent.</summary>
    public static Node Fill(Node node)
    {
        UiRect rect = node.AddRect();
        // Anchors in opposite corners of the parent and no size added to them make the rect match
        // the parent.
        rect.AnchorMin = Vector2.Zero;
        rect.AnchorMax = Vector2.One;
        rect.SizeDelta = Vector2.Zero;
        return node;
    }

    private static Color ColorOf(JsonElement item) =>
        (Color.TryParse(Text(item, "tint"), out Color tint) ? tint : Color.White).WithAlpha(Number(item, "alpha") ?? 1);

    private static Vector2 ScaleOf(JsonElement item)
    {
        // Only a single number is a scale; two numbers are a rect's size and count as 1 here. A
        // flip mirrors x alone: [.5] becomes (-.5, .5).
        float scale = Numbers(item, "size") is [var both] ? both : 1;
        return new Vector2(item.TryGetProperty("flip", out JsonElement flip) && flip.GetBoolean() ? -scale : scale, scale);
    }

    private static string? Text(JsonElement item, string name) => item.TryGetProperty(name, out JsonElement value) ? value.GetString() : null;

    private static float? Number(JsonElement item, string name) => item.TryGetProperty(name, out JsonElement value) ? value.GetSingle() : null;

    private static float[]? Numbers(JsonElement item, string name) =>
        item.TryGetProperty(name, out JsonElement value) ? [.. value.EnumerateArray().Select(number => number.GetSingle())] : null;
}
