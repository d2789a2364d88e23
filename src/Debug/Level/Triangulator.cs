using System.Numerics;

namespace Tillory.Utils;

/// <summary>Cuts a polygon that does not cross itself into triangles, one corner after another.</summary>
public sealed class Triangulator(Vector2[] points)
{
    private readonly Vector2[] _points = [.. points];

    /// <summary>Three numbers of points for each triangle. Of a polygon that crosses itself only a part.</summary>
    public int[] Triangulate()
    {
        if (_points.Length < 3) return [];
        List<int> left = [.. Enumerable.Range(0, _points.Length)];
        if (FindArea() <= 0) left.Reverse();
        var triangles = new List<int>();
        int corner = left.Count - 1;
        for (int tries = 2 * left.Count; left.Count > 2 && tries > 0; tries--)
        {
            int before = corner < left.Count ? corner : 0;
            corner = (before + 1) % left.Count;
            int after = (corner + 1) % left.Count;
            if (!CanCut(left, before, corner, after)) continue;
            triangles.AddRange([left[before], left[corner], left[after]]);
            left.RemoveAt(corner);
            tries = 2 * left.Count + 1;
        }
        triangles.Reverse();
        return [.. triangles];
    }

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    /// <summary>Above 0 when the points go round against the clock.</summary>
    private float FindArea()
    {
        float area = 0;
        for (int i = 0; i < _points.Length; i++) area += Cross(_points[(i + _points.Length - 1) % _points.Length], _points[i]);
        return area / 2;
    }

    /// <summary>The corner points outwards, and no other point lies in its triangle.</summary>
    private bool CanCut(List<int> left, int before, int corner, int after)
    {
        Vector2 a = _points[left[before]], b = _points[left[corner]], c = _points[left[after]];
        if (Cross(b - a, c - a) < float.Epsilon) return false;
        for (int i = 0; i < left.Count; i++)
        {
            if (i == before || i == corner || i == after) continue;
            Vector2 point = _points[left[i]];
            if (Cross(c - b, point - b) >= 0 && Cross(a - c, point - c) >= 0 && Cross(b - a, point - a) >= 0) return false;
        }
        return true;
    }
}
