using System.Numerics;

namespace Tillory.Engine;

/// <summary>Finds colliders at a point of the world, in the order in which the player sees them.</summary>
public static class Colliders
{
    private static readonly List<Collider> Working = [];
    private static readonly List<Collider> Found = [];

    /// <summary>The frontmost one.</summary>
    /// <param name="groups">A bit for each <see cref="Collider.Group"/> that counts.</param>
    public static Collider? Find(Vector2 world, uint groups = uint.MaxValue)
    {
        FindAll(world, Found, groups);
        return Found.Count > 0 ? Found[0] : null;
    }

    /// <summary>Fills the list with all of them, the frontmost first.</summary>
    public static void FindAll(Vector2 world, List<Collider> found, uint groups = uint.MaxValue)
    {
        found.Clear();
        foreach (Collider collider in Working)
            if ((groups >> collider.Group & 1) != 0 && collider.Contains(world)) found.Add(collider);
        if (found.Count > 1) found.Sort(static (a, b) => (b.Place, a.Node.Position.Z).CompareTo((a.Place, b.Node.Position.Z)));
    }

    internal static void Add(Collider collider) => Working.Add(collider);

    internal static void Remove(Collider collider) => Working.Remove(collider);

    internal static void Reset() => Working.Clear();
}
