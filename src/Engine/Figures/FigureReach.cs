using System.Numerics;

namespace Tillory.Engine;

/// <summary>Finds out how far a figure moves, by looking at it at the keys of all its animations.</summary>
internal static class FigureReach
{
    // A share of its size, for what swings out further between two keys and for what the game hangs on it.
    private const float Margin = .05f;

    public static Rect Measure(FigureData data)
    {
        var player = new FigurePlayer { Data = data };
        var list = new DrawList();
        Vector2 low = Vector2.Zero, high = Vector2.Zero;
        Look();
        foreach (FigureAnimation animation in data.Animations)
        {
            FigureEntry entry = player.Play(animation.Name);
            foreach (float time in animation.Bones.SelectMany(line => line.Times).Distinct())
            {
                entry.Time = time;
                Look();
            }
        }
        Vector2 margin = (high - low) * Margin;
        float width = Math.Max(high.X, -low.X) + margin.X;
        return Rect.FromCorners(new Vector2(-width, low.Y - margin.Y), new Vector2(width, high.Y + margin.Y));

        void Look()
        {
            list.Clear();
            player.Draw(list, Matrix3x2.Identity, Color.White);
            foreach (Vertex corner in list.Vertices)
            {
                low = Vector2.Min(low, corner.Position);
                high = Vector2.Max(high, corner.Position);
            }
        }
    }
}
