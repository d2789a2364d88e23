using System.Numerics;
using System.Text.Json;
using Tillory.Engine;

namespace Tillory.Gallery;

/// <summary>A screen of the game composed of pictures, as the artists laid it out.</summary>
public static class ComposedPage
{
    /// <summary>Puts the page's pictures before the camera. False when there is no such page.</summary>
    public static bool Open(string name)
    {
        if (Assets.LoadBundle("gallery")?.Load<TextAsset>(name) is not { } asset) return false;
        using JsonDocument document = JsonDocument.Parse(asset.Text);
        JsonElement page = document.RootElement;
        Vector2 size = Numbers(page, "size") is [var width, var height] ? new Vector2(width, height) : new Vector2(3014, 1695);
        Camera camera = new Node("Camera").Add<Camera>();
        camera.Size = size.Y / 2;
        camera.Background = new Color(.55f, .8f, .37f);
        if (Text(page, "back") is { } back) AddBackground(back, size);
        if (Number(page, "dim") is { } dim) AddVeil(dim, size);
        foreach (JsonElement item in page.GetProperty("items").EnumerateArray())
            if (Text(item, "picture") is { } picture) AddPicture(item, picture);
        return true;
    }

    private static void AddBackground(string picture, Vector2 size)
    {
        SpriteView view = new Node("Back").Add<SpriteView>();
        view.Sprite = Assets.Find<Sprite>(picture);
        if (view.Sprite is { } sprite) view.Node.LocalScale = Vector2.One * Math.Max(size.X / sprite.Size.X, size.Y / sprite.Size.Y);
    }

    private static void AddVeil(float alpha, Vector2 size)
    {
        MeshView veil = new Node("Veil").Add<MeshView>();
        var color = new Color(.12f, .08f, .04f, alpha);
        foreach (Vector2 corner in (Vector2[])[new(-1, -1), new(-1, 1), new(1, 1), new(1, -1)]) veil.AddPoint(corner * size, color);
        veil.AddTriangle(0, 1, 2);
        veil.AddTriangle(0, 2, 3);
    }

    private static void AddPicture(JsonElement item, string picture)
    {
        if (Assets.Loaded(picture.Split('/')[0])?.Load<FigureData>(picture.Split('/')[1]) != null) return;
        float[] at = Numbers(item, "at") ?? [0, 0];
        SpriteView view = new Node(Text(item, "name") ?? picture) { LocalPosition = new Vector3(at[0], at[1], 0), LocalRotation = -(Number(item, "turn") ?? 0) }.Add<SpriteView>();
        if (Assets.Find<Sprite>(picture) is not { } sprite) return;
        view.Sprite = sprite;
        view.FlipX = item.TryGetProperty("flip", out JsonElement flip) && flip.GetBoolean();
        view.Color = (Color.TryParse(Text(item, "tint"), out Color tint) ? tint : Color.White).WithAlpha(Number(item, "alpha") ?? 1);
        if (Number(item, "fill") is { } fill) (view.Fill, view.FillAmount) = (ImageFill.Clockwise, fill);
        if (Numbers(item, "size") is not { } size) return;
        if (size.Length == 1) view.Node.LocalScale = new Vector2(size[0]);
        else view.Size = new Vector2(size[0], size[1]);
        // What is stretched between borders is laid out by its middle, whatever its pivot is.
        if (sprite.Border != default && view.Size != sprite.Size) view.Node.LocalPosition += new Vector3((sprite.Pivot / sprite.Size - new Vector2(.5f)) * view.Size, 0);
    }

    private static string? Text(JsonElement item, string name) => item.TryGetProperty(name, out JsonElement value) ? value.GetString() : null;

    private static float? Number(JsonElement item, string name) => item.TryGetProperty(name, out JsonElement value) ? value.GetSingle() : null;

    private static float[]? Numbers(JsonElement item, string name) =>
        item.TryGetProperty(name, out JsonElement value) ? [.. value.EnumerateArray().Select(number => number.GetSingle())] : null;
}
