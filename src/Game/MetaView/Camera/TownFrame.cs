using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>
/// The menu's buttons lie over the town. Here stands where, so that nothing that the player is to read or tap begins behind them.
/// </summary>
public sealed partial class TownFrame : GameComponent
{
    /// <summary>The first view is looked for in steps of so many units.</summary>
    private const float Step = 75;

    /// <summary>The view moves by as much so that one thing less is out of sight, or half hidden.</summary>
    private const float Unseen = 300, HalfSeen = 1000;

    private const float RevealDuration = .3f;

    /// <summary>What waits for a tap.</summary>
    private readonly List<Rect> _waiting = [];

    public required Camera Camera { get; init; }
    public required MetaCameraAnimationController Flights { get; init; }
    public required MetaCameraPositionRestrictor Restrictor { get; init; }

    /// <summary>As large as the buttons that they stand for.</summary>
    [NotNullOrEmptyCollection] public required List<Node> Parts { get; init; }

    /// <summary>The bars above and below the town, between which nothing is hidden.</summary>
    public required Node TopBar { get; init; }

    /// <inheritdoc cref="TopBar"/>
    public required Node BottomBar { get; init; }

    /// <summary>Where the camera is.</summary>
    private Vector2 Place => new(Camera.Node.Position.X, Camera.Node.Position.Y);

    /// <summary>
    /// Where the camera shows all of a part of the world in the middle of what is free between the bars, and half the height of what it must show there.
    /// </summary>
    /// <param name="nearest">It comes no nearer than this.</param>
    /// <param name="speaker">Whoever stands before the town; the larger side beside them is free.</param>
    public (Vector2 Focus, float Size) Fit(Rect area, float nearest, UiRect? speaker)
    {
        Rect view = Camera.View;
        float left = view.X, right = view.Right, low = AreaOf(BottomBar.Rect!).Top, high = AreaOf(TopBar.Rect!).Y;
        if (speaker != null)
        {
            Rect taken = AreaOf(speaker);
            if (taken.X - left > right - taken.Right) right = taken.X;
            else left = taken.Right;
        }
        float size = Math.Max(nearest, Camera.Size * Math.Max(area.Width / (right - left), area.Height / (high - low)));
        var middle = new Vector2((left + right) / 2, (low + high) / 2);
        return (area.Center - (middle - view.Center) * (size / Camera.Size), size);
    }

    /// <summary>Whether the camera shows all of this part of the world, and no button lies over it.</summary>
    public bool Shows(Rect area) => Shows(area, Vector2.Zero);

    /// <summary>
    /// Moves the camera a little, so that the next repair is in plain view, and as few other things as possible wait half behind a button or an edge.
    /// </summary>
    public void ShowWhatWaits(MetaCommonComponents town)
    {
        _waiting.Clear();
        // The signs of closed land look after themselves.
        foreach (Button button in town.Node.GetAllBelow<Button>())
            if (button.Node.GetAbove<MetaRegionView>() == null) _waiting.Add(AreaOf(button.Node.Rect!));
        foreach (MetaOrderProviderCoinsView coins in town.Node.GetAllBelow<MetaOrderProviderCoinsView>())
            if (coins.WillShow) _waiting.Add(AreaOf(coins.Root.Node.Rect!));
        Camera.Node.Position = new Vector3(FindPlace(Place, FindRepair(town)), Camera.Node.Position.Z);
    }

    /// <summary>The nearest place to this one from which the camera has the next repair in plain view.</summary>
    public Vector2 FindPlaceBeforeRepair(Vector2 from, MetaCommonComponents town)
    {
        _waiting.Clear();
        return FindPlace(from, FindRepair(town));
    }

    /// <summary>Lets the camera glide on until it shows all of something, unless it is on its way to something else.</summary>
    public void Reveal(Node node) => Reveal(AreaOf(node.Rect!));

    /// <summary>The same for something that the player sees in part. What is far away stays there.</summary>
    public void RevealHalfSeen(Rect area)
    {
        if (Camera.View.Overlaps(area)) Reveal(area);
    }

    /// <summary>Lets the camera glide on until a part of the world lies above the bar at the bottom.</summary>
    public void RevealAboveMenu(Rect area)
    {
        Rect view = Camera.View;
        float low = AreaOf(BottomBar.Rect!).Top;
        Vector2 way = WayInto(view with { Y = low, Height = view.Top - low }, area);
        if (way != Vector2.Zero) Flights.GlideTo(Place - way, RevealDuration).Forget(this);
    }

    private static Rect? FindRepair(MetaCommonComponents town) => town.Node.GetBelow<MetaRestorationIcon>()?.Area;

    private static Rect AreaOf(UiRect rect) => rect.Local.Transform(rect.Node.World);

    private static Rect Moved(Rect area, Vector2 way) => area with { X = area.X + way.X, Y = area.Y + way.Y };

    private void Reveal(Rect area)
    {
        if (Flights.IsActive || !EventSystem.Enabled || Shows(area)) return;
        _waiting.Clear();
        Flights.GlideTo(FindPlace(Place, area), RevealDuration).Forget(this);
    }

    /// <param name="wanted">Must be in plain view, if that is possible.</param>
    private Vector2 FindPlace(Vector2 from, Rect? wanted)
    {
        Vector2 now = Place;
        Rect places = Restrictor.Rect;
        Vector2 best = from;
        float lowest = float.MaxValue;
        for (float x = MathF.Ceiling((places.X - from.X) / Step) * Step; x <= places.Right - from.X; x += Step)
        {
            for (float y = MathF.Ceiling((places.Y - from.Y) / Step) * Step; y <= places.Top - from.Y; y += Step)
            {
                Vector2 place = from + new Vector2(x, y), way = place - now;
                if (wanted is { } whole && !Shows(whole, way)) continue;
                float cost = Vector2.Distance(from, place);
                foreach (Rect area in _waiting) cost += CostOf(area, way);
                if (cost >= lowest) continue;
                lowest = cost;
                best = place;
            }
        }
        return best;
    }

    private float CostOf(Rect area, Vector2 way) => Shows(area, way) ? 0 : Camera.View.Overlaps(Moved(area, -way)) ? HalfSeen : Unseen;

    /// <param name="area">In the world.</param>
    /// <param name="way">How far the camera would have moved.</param>
    private bool Shows(Rect area, Vector2 way)
    {
        Rect seen = Moved(area, -way), view = Camera.View;
        if (seen.X < view.X || seen.Y < view.Y || seen.Right > view.Right || seen.Top > view.Top) return false;
        foreach (Node part in Parts)
            if (AreaOf(part.Rect!).Overlaps(seen)) return false;
        return true;
    }
}
