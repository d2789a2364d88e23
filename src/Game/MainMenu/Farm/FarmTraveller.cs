using System.Numerics;

namespace Tillory.MainMenu;

/// <summary>Somebody on their way through the farm, there and back again. What stands nearer to the player covers them.</summary>
public sealed class FarmTraveller : GameComponent, IUpdate
{
    private int _next, _step = 1;
    private float _rest;

    /// <summary>Empty objects beside this one.</summary>
    [Count(2, int.MaxValue, false)]
    public required List<Node> Way { get; init; }

    /// <summary>Units a second.</summary>
    public required float Speed { get; init; }

    /// <summary>Seconds at each end.</summary>
    public required float Rest { get; init; }

    /// <summary>They are not seen meanwhile.</summary>
    public bool RestsInside { get; init; }

    /// <summary>Seen on the way towards the player. Looks to the left, like <see cref="Back"/>.</summary>
    public required Node Front { get; init; }

    public required Node Back { get; init; }

    public void Update()
    {
        if (_rest > 0)
        {
            _rest -= Time.Delta;
            if (_rest <= 0) Face(Way[_next].LocalPosition - Node.LocalPosition);
            return;
        }
        Vector3 way = Way[_next].LocalPosition - Node.LocalPosition;
        float length = way.Length(), step = Speed * Time.Delta;
        if (length > step)
        {
            Node.LocalPosition += way * (step / length);
            KeepOrder();
        }
        else
        {
            Arrive();
        }
    }

    protected override void OnStarted()
    {
        Node.LocalPosition = Way[0].LocalPosition;
        Arrive();
    }

    private void Arrive()
    {
        if (_next + _step < 0 || _next + _step == Way.Count)
        {
            _step = -_step;
            _rest = Rest;
        }
        _next += _step;
        if (_rest <= 0) Face(Way[_next].LocalPosition - Node.LocalPosition);
        else if (RestsInside) Front.Active = Back.Active = false;
    }

    private void Face(Vector3 way)
    {
        Front.Active = way.Y <= 0;
        Back.Active = way.Y > 0;
        Node.LocalScale = new Vector2(MathF.CopySign(Node.LocalScale.X, -way.X), Node.LocalScale.Y);
    }

    private void KeepOrder()
    {
        IReadOnlyList<Node> all = Node.Parent!.Children;
        int now = Node.SiblingIndex, place = now;
        while (place > 0 && all[place - 1].LocalPosition.Y < Node.LocalPosition.Y) place--;
        while (place < all.Count - 1 && all[place + 1].LocalPosition.Y > Node.LocalPosition.Y) place++;
        if (place != now) Node.SiblingIndex = place;
    }
}
