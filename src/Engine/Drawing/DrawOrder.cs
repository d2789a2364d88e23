using System.Numerics;
using System.Runtime.InteropServices;

namespace Tillory.Engine;

/// <summary>All working drawables, sorted anew only after one of them came, went or changed its place.</summary>
internal static class DrawOrder
{
    private static readonly List<Drawable> All = [];
    private static readonly List<Drawable> Sorted = [];
    private static readonly List<Drawable> Ungrouped = [];
    private static DrawKey[] _keys = new DrawKey[256];
    private static bool _changed;
    private static int _treeOrder;

    /// <summary>Counts the drawings, to know what was seen in the last one.</summary>
    public static int Round { get; private set; }

    /// <summary>What was drawn last, the frontmost at the end. Some of it may be gone by now.</summary>
    public static IReadOnlyList<Drawable> Last => Sorted;

    /// <summary>How many sorting groups work.</summary>
    public static int Groups { get; set; }

    public static void Add(Drawable item)
    {
        item.Slot = All.Count;
        All.Add(item);
        _changed = true;
    }

    public static void Remove(Drawable item)
    {
        Drawable last = All[^1];
        All[item.Slot] = last;
        last.Slot = item.Slot;
        All.RemoveAt(All.Count - 1);
        item.Slot = -1;
        _changed = true;
    }

    public static void MarkChanged() => _changed = true;

    public static void BeginRound()
    {
        Round++;
        if (!_changed && _treeOrder == Node.OrderChanges) return;
        _changed = false;
        _treeOrder = Node.OrderChanges;
        Sorted.Clear();
        if (Groups == 0)
        {
            Sorted.AddRange(All);
            Sort(Sorted);
        }
        else
        {
            FillGroups();
            AddSorted(Ungrouped);
            Ungrouped.Clear();   // else it would keep a scene that has closed
        }
        for (int i = 0; i < Sorted.Count; i++) Sorted[i].Place = i;
    }

    /// <summary>Adds everything that a camera sees.</summary>
    public static void Draw(DrawList list, Camera camera)
    {
        int things = Math.Max(0, Sorted.FindIndex(static item => item.Layer != SortingLayer.Ground));
        Draw(list, camera, 0, things);
        if (things > 0) list.EndGround();
        Draw(list, camera, things, Sorted.Count);
    }

    public static void Reset()
    {
        All.Clear();
        Sorted.Clear();
        Groups = 0;
    }

    private static void Draw(DrawList list, Camera camera, int from, int to)
    {
        Rect view = camera.View;
        for (int i = from; i < to; i++)
        {
            try
            {
                for (; i < to; i++) Draw(list, camera, view, Sorted[i]);
            }
            catch (Exception exception)
            {
                Report.Exception(exception, Sorted[i]);
            }
        }
    }

    private static void Draw(DrawList list, Camera camera, Rect view, Drawable item)
    {
        if (!camera.Shows(item.Layer) || item.Viewer is { } viewer && viewer != camera) return;
        if (item.Area is { } area && !IsInView(area, item.Node.World, view))
        {
            if (item.LastSeen == int.MaxValue) item.LastSeen = 0;
            return;
        }
        item.LastSeen = Round;
        item.Draw(list);
    }

    private static bool IsInView(in Rect area, in Matrix3x2 place, in Rect view)
    {
        Vector2 reach = (Vector2.Abs(place.X) * area.Width + Vector2.Abs(place.Y) * area.Height + view.Size) / 2;
        Vector2 distance = Vector2.Abs(Vector2.Transform(area.Center, place) - view.Center);
        return distance.X < reach.X && distance.Y < reach.Y;
    }

    private static void FillGroups()
    {
        foreach (Drawable item in All)
            if (item is SortingGroup group) group.Members.Clear();
        foreach (Drawable item in All) (GroupOf(item)?.Members ?? Ungrouped).Add(item);
    }

    private static SortingGroup? GroupOf(Drawable item)
    {
        for (Node? node = item is SortingGroup ? item.Node.Parent : item.Node; node != null; node = node.Parent)
            if (node.Get<SortingGroup>() is { Slot: >= 0 } group && group.Layer == item.Layer) return group;
        return null;
    }

    private static void AddSorted(List<Drawable> items)
    {
        Sort(items);
        foreach (Drawable item in items)
        {
            if (item is SortingGroup group) AddSorted(group.Members);
            else Sorted.Add(item);
        }
    }

    private static void Sort(List<Drawable> items)
    {
        if (_keys.Length < items.Count) _keys = new DrawKey[items.Count * 2];
        for (int i = 0; i < items.Count; i++) _keys[i] = items[i].Key;
        _keys.AsSpan(0, items.Count).Sort(CollectionsMarshal.AsSpan(items));
    }
}
