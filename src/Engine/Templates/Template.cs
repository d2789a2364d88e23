namespace Tillory.Engine;

/// <summary>Objects that can be made as often as one likes. The text is read once, when the first is made; assets/bundles/README.md describes it.</summary>
public sealed class Template(string text) : Asset
{
    private TreePlan? _plan;
    private Node? _model;

    /// <summary>
    /// The template's own objects, for reading what its author wrote: they sleep for ever and no hook of theirs runs.
    /// Whoever changes them changes what others read, but not what is made.
    /// </summary>
    public Node Model => _model ??= Make(false);

    internal string Text => text;

    private TreePlan Plan => _plan ??= new TreePlan([new TemplateReader(Address).ReadTemplate(text)]);

    /// <summary>Makes a new object below another one, or at the top of the active scene. It is created and enabled before this returns.</summary>
    public Node Create(Node? parent = null)
    {
        Node node = Make(parent?.Rect != null);
        node.Attach(parent);
        return node;
    }

    /// <summary>Makes a new object and gives its component of this type; none, after a report, when it has none.</summary>
    public T? Create<T>(Node? parent = null) where T : class
    {
        T? found = Create(parent).Get<T>();
        if (found == null) Report.ErrorOnce($"The template \"{Address}\" has no {typeof(T).Name}.");
        return found;
    }

    protected internal override object? As(Type type) => base.As(type) ?? (Plan.Roots[0].Components.Exists(component => component.Class.Is(type)) ? Model.Get(type) : null);

    private Node Make(bool isInterface) => Plan.Make(isInterface)[0];
}
