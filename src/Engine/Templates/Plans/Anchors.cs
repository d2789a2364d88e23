using System.Numerics;

namespace Tillory.Engine;

/// <summary>The part of its parent to which an interface object keeps, in shares: a point, or a stretch that it fills.</summary>
[WrittenAs("words like \"left top\" or \"fill\"")]
internal readonly record struct Anchors(Vector2 Min, Vector2 Max)
{
    /// <summary>Reads words ("left top", "bottom", "fill", "fill top"), the shares of a point, or those of a lower left and an upper right corner.</summary>
    public static bool TryParse(string text, out Anchors anchors)
    {
        anchors = default;
        if (TextValues.Read(typeof(Vector2), text) is Vector2 point) anchors = new Anchors(point, point);
        else if (TextValues.Read(typeof(Vector4), text) is Vector4 corners)
            anchors = new Anchors(new Vector2(corners.X, corners.Y), new Vector2(corners.Z, corners.W));
        else return ReadWords(text.Split(' ', StringSplitOptions.RemoveEmptyEntries), out anchors);
        return true;
    }

    // "fill" means the directions of which no other word speaks.
    private static bool ReadWords(string[] words, out Anchors anchors)
    {
        float? across = null, up = null;
        bool fills = false;
        foreach (string word in words)
        {
            if (word is "left" or "right") across = word == "left" ? 0 : 1;
            else if (word is "top" or "bottom") up = word == "bottom" ? 0 : 1;
            else if (word is "fill" or "stretch") fills = true;
            else if (word is not ("middle" or "center"))
            {
                anchors = default;
                return false;
            }
        }
        float least = fills ? 0 : .5f, most = fills ? 1 : .5f;
        anchors = new Anchors(new Vector2(across ?? least, up ?? least), new Vector2(across ?? most, up ?? most));
        return words.Length > 0;
    }
}

/// <summary>A point of an interface object in shares of its size, written like that of <see cref="Anchors"/>.</summary>
[WrittenAs("words like \"left top\", or 2 numbers")]
internal readonly record struct AnchorPoint(Vector2 Share)
{
    public static bool TryParse(string text, out AnchorPoint point)
    {
        bool isPoint = Anchors.TryParse(text, out Anchors anchors) && anchors.Min == anchors.Max;
        point = new AnchorPoint(anchors.Min);
        return isPoint;
    }
}
