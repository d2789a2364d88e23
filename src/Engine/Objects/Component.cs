namespace Tillory.Engine;

/// <summary>
/// A piece of behaviour on a <see cref="Node"/>. Hooks run in this order: created (once, when first active in the tree), enabled, started
/// (once, before the first frame), disabled, destroyed. Per-frame work is asked for by implementing <see cref="IUpdate"/> and its neighbours.
/// </summary>
public abstract class Component : EngineObject
{
    private Node? _node;
    private bool _enabled = true;

    /// <summary>Told when the component is gone, also one that never worked. For what belongs to it and must end with it.</summary>
    public event Action? Destroyed;

    /// <summary>The object this component belongs to; set before any hook runs.</summary>
    public Node Node => _node ?? throw new InvalidOperationException($"{GetType().Name} belongs to no object yet.");

    /// <summary>The component's own switch. A component works while it is on and its object is active in the tree.</summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value) return;
            _enabled = value;
            if (_node is { IsLive: true }) Hooks.Switch(this, value);
        }
    }

    public bool IsActiveAndEnabled => State == ComponentState.Working;

    internal ComponentState State { get; set; }
    internal bool IsStarted { get; set; }

    public T? Get<T>() where T : class => Node.Get<T>();

    /// <summary>Runs steps frame by frame while this component lives; the first at once.</summary>
    public Routine StartRoutine(IEnumerator<Wait> steps) => Routine.Start(this, steps);

    /// <summary>Removes this component at the end of the frame; its object stays.</summary>
    public void Destroy() => Graveyard.Add(this);

    public override string ToString() => Name.Length == 0 && _node is { Name.Length: > 0 } ? $"{_node.Name} ({GetType().Name})" : base.ToString();

    protected internal virtual void OnCreated() { }
    protected internal virtual void OnEnabled() { }
    protected internal virtual void OnStarted() { }
    protected internal virtual void OnDisabled() { }
    protected internal virtual void OnDestroyed() { }

    /// <summary>For setters: takes the value, and answers whether it is another one than before.</summary>
    protected static bool Changes<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return false;
        field = value;
        return true;
    }

    internal void TellDestroyed() => Destroyed?.Invoke();

    /// <summary>The component got its object, which may be asleep.</summary>
    internal virtual void Join(Node node) => _node = node;
}

internal enum ComponentState : byte
{
    New,
    Idle,
    Working,
}
