/*
 * Moves each component between New, Idle and Working, calls its hooks on the way and runs the
 * per-frame steps of those at work. Wake, Join and Switch lead to Work, which enters a component
 * in a list for each step interface it has; Sleep, Switch and Bury lead to Rest, which takes it
 * out again. State changes before the hook runs, so a hook that comes back in here finds the new
 * state.
 */
namespace Tillory.Engine;

/// <summary>Brings components to life and to rest, and keeps the lists of those that take part in each frame.</summary>
internal static class Hooks
{
    private static readonly StepList<IEarlyUpdate> EarlyUpdates = new();
    private static readonly StepList<IUpdate> Updates = new();
    private static readonly StepList<IAnimate> Animations = new();
    private static readonly StepList<ILateUpdate> LateUpdates = new();
    private static readonly StepList<IDrawGui> GuiPages = new();
    private static readonly List<Component> Unstarted = [];

    public static bool HasGuiPages => !GuiPages.IsEmpty;

    /// <summary>Subtrees became active: first everybody is created, then everybody enabled.</summary>
    public static void Wake(params ReadOnlySpan<Node> roots)
    {
        // All roots are live before the first hook runs, so a hook in one finds the others live
        // too. A child that is not Active stays asleep with all below it.
        foreach (Node root in roots) MarkLive(root);
        foreach (Node root in roots) Create(root);
        foreach (Node root in roots) Enable(root);
    }

    /// <summary>A subtree became inactive.</summary>
    public static void Sleep(Node root)
    {
        // Cleared first, so that an OnDisabled hook can't set a component of this node working
        // again: Work refuses when the node isn't live.
        root.IsLive = false;
        for (int i = 0; i < root.Components.Count; i++) Rest(root.Components[i]);
        for (int i = 0; i < root.Children.Count; i++)
            if (root.Children[i].IsLive) Sleep(root.Children[i]);
    }

    /// <summary>A component was added to a living object.</summary>
    public static void Join(Component component)
    {
        Create(component);
        Work(component);
    }

    public static void Switch(Component component, bool on)
    {
        if (on) Work(component);
        else Rest(component);
    }

    public static void Bury(Component component)
    {
        // OnDisabled comes before OnDestroyed. A component still New skips both, but its Destroyed
        // event is raised all the same. IsDestroyed stays false until these calls are over.
        Rest(component);
        if (component.State != ComponentState.New) Guard(component, static c => c.OnDestroyed());
        Guard(component, static c => c.TellDestroyed());
        component.IsDestroyed = true;
    }

    public static void EarlyUpdate() => EarlyUpdates.Run(static step => step.EarlyUpdate());

    public static void Update()
    {
        Start();
        Updates.Run(static step => step.Update());
    }

    public static void Animate()
    {
        // Catches those that began to work during the updates, so they are started before their
        // first Animate.
        Start();
        Animations.Run(static step => step.Animate());
    }

    public static void LateUpdate() => LateUpdates.Run(static step => step.LateUpdate());

    public static void DrawGui(Action<IDrawGui> draw) => GuiPages.Run(draw);

    public static void Reset()
    {
        EarlyUpdates.Clear();
        Updates.Clear();
        Animations.Clear();
        LateUpdates.Clear();
        GuiPages.Clear();
        Unstarted.Clear();
    }

    private static void MarkLive(Node node)
    {
        node.IsLive = true;
        for (int i = 0; i < node.Children.Count; i++)
            if (node.Children[i].Active) MarkLive(node.Children[i]);
    }

    // Hooks may add, remove or switch objects, so both walks look at what is there when they come by.
    private static void Create(Node node)
    {
        for (int i = 0; i < node.Components.Count && node.IsLive; i++) Create(node.Components[i]);
        for (int i = 0; i < node.Children.Count && node.IsLive; i++)
            if (node.Children[i].IsLive) Create(node.Children[i]);
    }

    private static void Enable(Node node)
    {
        for (int i = 0; i < node.Components.Count && node.IsLive; i++) Work(node.Components[i]);
        for (int i = 0; i < node.Children.Count && node.IsLive; i++)
            if (node.Children[i].IsLive) Enable(node.Children[i]);
    }

    private static void Create(Component component)
    {
        if (component.State != ComponentState.New) return;
        component.State = ComponentState.Idle;
        Guard(component, static c => c.OnCreated());
    }

    private static void Work(Component component)
    {
        // A New component is turned away too: switching it on before its creation only sets
        // Enabled, and the Enable walk picks it up later.
        if (component.State != ComponentState.Idle || !component.Enabled || !component.Node.IsLive || component.IsDestroyed) return;
        component.State = ComponentState.Working;
        if (!component.IsStarted) Unstarted.Add(component);
        Guard(component, static c => c.OnEnabled());
        // OnEnabled may have switched the component off. Rest has then already run, and entering
        // it now would leave an idle component in the lists.
        if (component.State != ComponentState.Working) return;
        if (component is IEarlyUpdate early) EarlyUpdates.Add(early);
        if (component is IUpdate update) Updates.Add(update);
        if (component is IAnimate animate) Animations.Add(animate);
        if (component is ILateUpdate late) LateUpdates.Add(late);
        if (component is IDrawGui page) GuiPages.Add(page);
    }

    private static void Rest(Component component)
    {
        if (component.State != ComponentState.Working) return;
        component.State = ComponentState.Idle;
        if (component is IEarlyUpdate early) EarlyUpdates.Remove(early);
        if (component is IUpdate update) Updates.Remove(update);
        if (component is IAnimate animate) Animations.Remove(animate);
        if (component is ILateUpdate late) LateUpdates.Remove(late);
        if (component is IDrawGui page) GuiPages.Remove(page);
        Guard(component, static c => c.OnDisabled());
    }

    // One that was switched off before its first frame starts when it works again.
    private static void Start()
    {
        // Components that begin to work inside an OnStarted are appended and get their turn in
        // this same loop.
        for (int i = 0; i < Unstarted.Count; i++)
        {
            Component component = Unstarted[i];
            // Switched off and on before its first frame, a component stands here twice; IsStarted
            // skips the second entry. One at rest is dropped, and Work enters it again later.
            if (component.IsStarted || component.State != ComponentState.Working) continue;
            component.IsStarted = true;
            Guard(component, static c => c.OnStarted());
        }
        Unstarted.Clear();
    }

    private static void Guard(Component component, Action<Component> hook)
    {
        // A hook that throws is reported and the walk goes on to the next component. The state set
        // before it stands, so a failed OnCreated isn't tried again.
        try
        {
            hook(component);
        }
        catch (Exception exception)
        {
            Report.Exception(exception, component);
        }
    }
}
