using System.Numerics;

namespace Tillory.Common.Meta;

/// <content>Signs over the town keep clear of the menu and of each other: who would hide moves aside, or waits until there is room.</content>
public sealed partial class TownFrame : ILateUpdate
{
    /// <summary>A sign still belongs to its house when it has moved by its own size.</summary>
    private const float FarthestWay = 1;

    private static readonly Vector2[] Ways = [Vector2.UnitY, Vector2.UnitX, -Vector2.UnitX, -Vector2.UnitY];

    private readonly List<(Rect Area, TownSign? Sign)> _taken = [];

    /// <summary>What the player is building lies there, and nothing may hide it.</summary>
    public Rect? HeldArea { get; set; }

    public void LateUpdate()
    {
        _taken.Clear();
        foreach (Node part in Parts) _taken.Add((AreaOf(part.Rect!), null));
        if (HeldArea is { } held) _taken.Add((held, null));
        Rect view = Camera.View;
        for (int i = 0; i < TownSign.All.Count; i++)
        {
            TownSign sign = TownSign.All[i];
            if (!sign.IsShown) continue;
            Rect area = sign.Area;
            if (!area.Overlaps(view))
            {
                // It had stepped into view, and would be cut by the edge now.
                if (!sign.Stays) sign.GiveWay(Vector2.Zero, mustHurry: false);
                continue;
            }
            // Land is large: its sign can stand where all of it is seen.
            Vector2 inside = sign.Matters == TownSign.Importance.Land ? WayInto(view, area) : Vector2.Zero;
            Vector2? way = sign.Stays ? Vector2.Zero : inside + FindRoom(Moved(area, inside));
            if (!sign.Stays) sign.GiveWay(way, IsBehindMenu(Moved(area, sign.Way)));
            if (way is { } found) _taken.Add((Moved(area, found), sign));
        }
    }

    /// <summary>Whether words there can be read, and hide nothing that the player may want to tap.</summary>
    public bool HasRoomForSpeech(Rect area)
    {
        foreach ((Rect taken, TownSign? sign) in _taken)
            if (sign?.Matters > TownSign.Importance.Speech && taken.Overlaps(area)) return false;
        return Shows(area);
    }

    private static Vector2 WayInto(Rect view, Rect area) => new(
        Math.Max(view.X - area.X, 0) + Math.Min(view.Right - area.Right, 0), Math.Max(view.Y - area.Y, 0) + Math.Min(view.Top - area.Top, 0));

    private bool IsBehindMenu(Rect area)
    {
        // What belongs to the menu was taken first.
        for (int i = 0; i < Parts.Count; i++)
            if (_taken[i].Area.Overlaps(area)) return true;
        return false;
    }

    /// <summary>The shortest way to where nothing else is. Null when that is too far.</summary>
    private Vector2? FindRoom(Rect area)
    {
        if (FindTaken(area) == null) return Vector2.Zero;
        Vector2? best = null;
        foreach (Vector2 direction in Ways)
        {
            float farthest = FarthestWay * Math.Abs(Vector2.Dot(direction, area.Size)), way = 0;
            while (way <= farthest && FindTaken(Moved(area, direction * way)) is { } taken) way = WayPast(taken, area, direction);
            if (way <= farthest && !(best?.Length() <= way)) best = direction * way;
        }
        return best;
    }

    private Rect? FindTaken(Rect area)
    {
        foreach ((Rect taken, _) in _taken)
            if (taken.Overlaps(area)) return taken;
        return null;
    }

    /// <summary>One unit further than needed, as rounding could bring them together again.</summary>
    private static float WayPast(Rect taken, Rect area, Vector2 direction) => 1 + (direction.X, direction.Y) switch
    {
        ( > 0, _) => taken.Right - area.X,
        ( < 0, _) => area.Right - taken.X,
        (_, > 0) => taken.Top - area.Y,
        _ => area.Top - taken.Y,
    };
}
