/*
 * Fades what covers the building in the player's hand and tells the town's frame which area that
 * building takes up. A change of the held object or of the building mode starts a short countdown;
 * when it ends, LateUpdate undoes the last fading, looks at what is held now and fades anew. Two
 * lists keep the earlier alphas between these passes.
 */
using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>While the player holds a building, they see it through all that stands before it, and signs make room.</summary>
public sealed class SeeThrough : BaseTownComponent, ILateUpdate
{
    /// <summary>
    /// A factor, not a fixed value: a picture at .8 goes down to .28.
    /// </summary>
    private const float Alpha = .35f;

    /// <summary>Looked at in so many places each way, each picture of the building shows what covers it.</summary>
    private const int Looks = 6;

    /// <summary>What is faint now, and how clear it was.</summary>
    private readonly List<(SpriteView View, float Alpha)> _pictures = [];
    private readonly List<(FigureView View, float Alpha)> _figures = [];

    private MetaCommonComponents? _town;
    private int _framesLeft;

    public void LateUpdate()
    {
        // Zero means nothing to do. After a change sets 2, the first call makes it 1 and leaves,
        // and the second makes it 0 and goes on. Another change meanwhile starts the count again.
        if (_framesLeft == 0 || --_framesLeft > 0) return;
        // Must come before any new fading, or a picture still at .35 would be saved as such and
        // sink to about .12.
        Restore();
        PlaceableMetaObject? held = _town!.BuildManager is { CanFlip: true } building ? building.MetaObjectPlacer.SelectedObject : null;
        if (_town.Frame is { } frame) frame.HeldArea = held == null ? null : AreaOf(held);
        if (held != null) FadeWhatCovers(held);
    }

    protected override void InitInternal(MetaCommonComponents town)
    {
        _town = town;
        Listen(town.BuildManager.OnSelectedObjectStateChanged, LookAgain);
        Listen(town.BuildManager.OnCurModeChanged, _ => LookAgain());
    }

    /// <summary>Only in the next frame everybody knows what stands before what.</summary>
    private void LookAgain() => _framesLeft = 2;

    private static Rect AreaOf(PlaceableMetaObject held)
    {
        // Both start at the wrong extreme, so that the first area replaces them.
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (Rect area in held.Node.GetAllBelow<SpriteView>().Where(static view => view.Sprite != null).Select(static view => view.Bounds))
        {
            min = Vector2.Min(min, new Vector2(area.X, area.Y));
            max = Vector2.Max(max, new Vector2(area.Right, area.Top));
        }
        return Rect.FromCorners(min, max);
    }

    /// <summary>Where one would see it, if nothing stood before it.</summary>
    private static IEnumerable<Vector2> PlacesOf(SpriteView view)
    {
        Rect area = view.Bounds;
        // Takes the middle of each of 6 by 6 fields: over a width of 120 that is 10, 30 and so on
        // up to 110. Places that the picture itself does not cover drop out.
        return from x in Enumerable.Range(0, Looks)
               from y in Enumerable.Range(0, Looks)
               let place = new Vector2(area.X + (x + .5f) / Looks * area.Width, area.Y + (y + .5f) / Looks * area.Height)
               where view.Covers(place)
               select place;
    }

    private void FadeWhatCovers(PlaceableMetaObject held)
    {
        Vector2[] places = [.. held.Node.GetAllBelow<SpriteView>().SelectMany(PlacesOf)];
        foreach (Component thing in IsoObjectsContainer.IsoObjects.Where(static item => item is PlaceableMetaObject or WildPlant).Cast<Component>())
        {
            // A smaller Z counts as standing before the building, and the strict comparison leaves
            // out the building itself. One covered place is enough to fade the whole thing.
            if (thing.Node.Position.Z < held.Node.Position.Z && thing.Node.GetAllBelow<SpriteView>().Exists(view => Array.Exists(places, view.Covers)))
                Fade(thing.Node);
        }
    }

    private void Fade(Node thing)
    {
        foreach (SpriteView view in thing.GetAllBelow<SpriteView>(inactiveToo: true))
        {
            _pictures.Add((view, view.Color.A));
            view.Color = view.Color.WithAlpha(view.Color.A * Alpha);
        }
        foreach (FigureView view in thing.GetAllBelow<FigureView>(inactiveToo: true))
        {
            _figures.Add((view, view.Color.A));
            view.Color = view.Color.WithAlpha(view.Color.A * Alpha);
        }
    }

    private void Restore()
    {
        // Something faded may be gone by now, so only what is alive gets its alpha back.
        foreach ((SpriteView view, float alpha) in _pictures)
            if (view.IsAlive()) view.Color = view.Color.WithAlpha(alpha);
        foreach ((FigureView view, float alpha) in _figures)
            if (view.IsAlive()) view.Color = view.Color.WithAlpha(alpha);
        _pictures.Clear();
        _figures.Clear();
    }
}
