using System.Numerics;

namespace Tillory.Engine;

// Where the object stands. World values are worked out when somebody asks, at most once after each change.
public sealed partial class Node
{
    private Vector3 _position;
    private float _rotation;
    private Vector2 _scale = Vector2.One;
    private Matrix3x2 _world = Matrix3x2.Identity;
    private float _depth;
    private bool _stale = true;

    /// <summary>The object's rectangle, if it belongs to the interface.</summary>
    public UiRect? Rect { get; private set; }

    /// <summary>Grows when an object changes its depth or leaves its place in the tree. Something else may then be in front.</summary>
    internal static int OrderChanges { get; private set; }

    /// <summary>Relative to the parent; y is up, a smaller z is nearer.</summary>
    public Vector3 LocalPosition
    {
        get
        {
            if (Rect != null) Refresh();
            return _position;
        }
        set
        {
            if (value.Z != _position.Z) OrderChanges++;
            if (Rect is { } rect)
            {
                Refresh();
                rect.Shift(new Vector2(value.X - _position.X, value.Y - _position.Y));
                _position.Z = value.Z;
            }
            else
            {
                _position = value;
            }
            MarkMoved();
        }
    }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float LocalRotation
    {
        get => _rotation;
        set
        {
            _rotation = value;
            MarkMoved();
        }
    }

    public Vector2 LocalScale
    {
        get => _scale;
        set
        {
            _scale = value;
            MarkMoved();
        }
    }

    /// <summary>From this object's own space to the world's.</summary>
    public ref readonly Matrix3x2 World
    {
        get
        {
            if (_stale) Refresh();
            return ref _world;
        }
    }

    public Vector3 Position
    {
        get
        {
            Refresh();
            return new Vector3(_world.Translation, _depth);
        }
        set => LocalPosition = Parent is { } parent ? parent.ToLocal(value) : value;
    }

    public float WorldRotation => MathF.Atan2(World.M12, World.M11) * (180 / MathF.PI);

    public Vector2 WorldScale
    {
        get
        {
            Matrix3x2 world = World;
            float x = MathF.Sqrt(world.M11 * world.M11 + world.M12 * world.M12);
            return x == 0 ? new Vector2(0, MathF.Sqrt(world.M21 * world.M21 + world.M22 * world.M22)) : new Vector2(x, world.GetDeterminant() / x);
        }
    }

    public Vector3 ToWorld(Vector3 local) => new(Vector2.Transform(new Vector2(local.X, local.Y), World), _depth + local.Z);

    public Vector3 ToLocal(Vector3 world)
    {
        Matrix3x2.Invert(World, out Matrix3x2 inverse);
        return new Vector3(Vector2.Transform(new Vector2(world.X, world.Y), inverse), world.Z - _depth);
    }

    /// <summary>Makes the object part of the interface, where a rectangle decides its place.</summary>
    public UiRect AddRect()
    {
        if (Rect is { } rect) return rect;
        Rect = new UiRect(this, new Vector2(_position.X, _position.Y));
        MarkMoved();
        return Rect;
    }

    /// <summary>World values of this object and all below it are out of date.</summary>
    internal void MarkMoved()
    {
        if (_stale) return;
        _stale = true;
        Rect?.Page?.MarkChanged();
        foreach (Node child in _children) child.MarkMoved();
    }

    /// <summary>Puts the object where a rectangle's rules want it.</summary>
    internal void SetFromRect(Vector2 position) => _position = new Vector3(position, _position.Z);

    internal void Refresh()
    {
        if (!_stale) return;
        Parent?.Refresh();
        Rect?.Resolve();
        (float sin, float cos) = _rotation == 0 ? (0, 1) : MathF.SinCos(_rotation * (MathF.PI / 180));
        // Written row by row, as it is read: the processor waits when it has to put together what was just written in pieces.
        Vector2 x = new Vector2(cos, sin) * _scale.X, y = new Vector2(-sin, cos) * _scale.Y, origin = new(_position.X, _position.Y);
        if (Parent is { } parent)
        {
            ref readonly Matrix3x2 above = ref parent._world;
            _world.X = above.X * x.X + above.Y * x.Y;
            _world.Y = above.X * y.X + above.Y * y.Y;
            _world.Z = above.X * origin.X + above.Y * origin.Y + above.Z;
            _depth = parent._depth + _position.Z;
        }
        else
        {
            _world.X = x;
            _world.Y = y;
            _world.Z = origin;
            _depth = _position.Z;
        }
        _stale = false;
    }

    private void ChildrenChanged()
    {
        for (Node? node = this; node != null; node = node.Parent)
        {
            if (node.Rect is not { } rect) continue;
            rect.MarkContentChanged();
            return;
        }
    }

    private void Place(Vector3 position, float rotation, Vector2 scale)
    {
        Position = position;
        LocalRotation = rotation - (Parent?.WorldRotation ?? 0);
        Vector2 above = Parent?.WorldScale ?? Vector2.One;
        LocalScale = new Vector2(above.X == 0 ? scale.X : scale.X / above.X, above.Y == 0 ? scale.Y : scale.Y / above.Y);
    }
}
