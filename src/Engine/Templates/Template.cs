using System.Runtime.CompilerServices;

namespace Tillory.Engine;

/// <summary>Objects that can be made as often as one likes. The text is read once, when the first is made; assets/bundles/README.md describes it.</summary>
public sealed class Template(string text) : Asset
{
    private static readonly ConditionalWeakTable<Node, Template> Models = [];

    private TreePlan? _plan;
    private Node? _model;

    /// <summary>
    /// The template's own objects, for reading what its author wrote: they sleep for ever and no hook of theirs runs.
    /// Whoever changes them changes what others read, but not what is made.
    /// </summary>
    public Node Model
    {
        get
        {
            if (_model == null) Models.Add(_model = Make(false), this);
            return _model;
        }
    }

    internal string Text => text;

    private TreePlan Plan => _plan ??= new TreePlan([new TemplateReader(Address).ReadTemplate(text)]);

    /// <summary>The template of whose <see cref="Model"/> a component is part; none for one that lives.</summary>
    public static Template? Of(Component model) => Models.TryGetValue(model.Node.Root, out Template? template) ? template : null;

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

    protected internal override object? As(Type type) =>
        base.As(type) ?? (Plan.Roots[0].Components.Exists(component => component.Class.Is(type)) ? Model.Get(type) : null);

    private Node Make(bool isInterface) => Plan.Make(isInterface)[0];
}
