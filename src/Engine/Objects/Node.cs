using System.Numerics;

namespace Tillory.Engine;

/// <summary>An object of a scene: a place in the tree and in space, and the components that make it something.</summary>
public sealed partial class Node : EngineObject
{
    private readonly List<Node> _children = [];
    private readonly List<Component> _components = [];
    private Scene? _scene;
    private bool _active = true;

    /// <summary>Without a parent the object stands at the top of the active scene.</summary>
    public Node(string name = "", Node? parent = null) : this(name, parent, true) { }

    private Node(string name, Node? parent, bool attached)
    {
        Name = name;
        if (!attached) return;
        if (parent != null) parent.Adopt(this, parent._children.Count);
        else Scenes.Active.Adopt(this);
        IsLive = parent?.IsLive ?? true;
    }

    public Node? Parent { get; private set; }

    /// <summary>In hierarchy order; in the interface the last is drawn on top.</summary>
    public IReadOnlyList<Node> Children => _children;

    public IReadOnlyList<Component> Components => _components;

    /// <summary>None for an object that a template is still putting together.</summary>
    public Scene? Scene => Parent == null ? _scene : Root._scene;

    public Node Root
    {
        get
        {
            Node node = this;
            while (node.Parent is { } parent) node = parent;
            return node;
        }
    }

    /// <summary>The object's own switch.</summary>
    public bool Active
    {
        get => _active;
        set
        {
            if (_active == value || IsDestroyed) return;
            _active = value;
            Settle();
        }
    }

    /// <summary>Active itself, and so are all above it.</summary>
    public bool ActiveInTree => IsLive;

    /// <summary>Its place among its siblings; setting it moves it there.</summary>
    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            List<Node> siblings = Siblings;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Parent?.ChildrenChanged();
        }
    }

    internal bool IsLive { get; set; }

    private List<Node> Siblings => Parent?._children ?? _scene?.Roots ?? [];

    /// <summary>An object that belongs to no scene and runs no hooks until <see cref="Attach"/>.</summary>
    internal static Node Detached(string name) => new(name, null, false);

    /// <summary>Puts a finished object into the tree and wakes it.</summary>
    internal void Attach(Node? parent)
    {
        if (parent != null) parent.Adopt(this, parent._children.Count);
        else Scenes.Active.Adopt(this);
        Settle();
    }

    internal void AddDetached(Node child) => Adopt(child, _children.Count);

    public T Add<T>() where T : Component, new() => Add(new T());

    /// <summary>Adds a new component. Its created hook runs before this returns if the object is active.</summary>
    public T Add<T>(T component) where T : Component
    {
        component.Join(this);
        _components.Add(component);
        ChildrenChanged();
        if (IsLive) Hooks.Join(component);
        return component;
    }

    /// <summary>Moves the object below another one, or to the top of the active scene.</summary>
    public void SetParent(Node? parent, bool keepWorldPlace = true)
    {
        if (parent == Parent && (parent != null || _scene != null)) return;
        for (Node? above = parent; above != null; above = above.Parent)
            if (above == this) throw new InvalidOperationException($"{Name} cannot stand below itself.");
        Vector3 position = Position;
        float rotation = WorldRotation;
        Vector2 scale = WorldScale;
        Leave();
        if (parent != null) parent.Adopt(this, parent._children.Count);
        else Scenes.Active.Adopt(this);
        MarkMoved();
        if (keepWorldPlace) Place(position, rotation, scale);
        Settle();
    }

    /// <summary>Keeps the object when scenes change. It leaves its parent.</summary>
    public void Keep()
    {
        if (Parent == null && _scene == Scenes.Kept) return;
        Leave();
        Scenes.Kept.Adopt(this);
        MarkMoved();
        Settle();
    }

    /// <summary>Destroys the object and all below it at the end of the frame.</summary>
    public void Destroy() => Graveyard.Add(this);

    internal void DestroyNow()
    {
        if (IsDestroyed) return;
        if (IsLive) Hooks.Sleep(this);
        Bury();
        Leave();
    }

    internal void Remove(Component component)
    {
        Hooks.Bury(component);
        _components.Remove(component);
        ChildrenChanged();
    }

    internal void SetScene(Scene? scene) => _scene = scene;

    private void Adopt(Node child, int place)
    {
        child.Parent = this;
        _children.Insert(place, child);
        ChildrenChanged();
    }

    private void Leave()
    {
        OrderChanges++;
        if (Parent is { } parent)
        {
            parent._children.Remove(this);
            parent.ChildrenChanged();
            Parent = null;
        }
        else
        {
            _scene?.Roots.Remove(this);
            _scene = null;
        }
    }

    /// <summary>Brings the hooks in line with where the object stands now.</summary>
    private void Settle()
    {
        bool live = _active && (Parent?.IsLive ?? _scene != null);
        if (live == IsLive) return;
        if (live) Hooks.Wake(this);
        else Hooks.Sleep(this);
        Parent?.ChildrenChanged();
    }

    private void Bury()
    {
        for (int i = 0; i < _components.Count; i++) Hooks.Bury(_components[i]);
        for (int i = 0; i < _children.Count; i++) _children[i].Bury();
        IsDestroyed = true;
    }
}
