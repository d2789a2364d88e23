namespace Tillory.Engine;

/// <summary>A scene written as text: a &lt;Scene&gt; with the objects that stand at its top.</summary>
public sealed class SceneTemplate(string text) : SceneAsset
{
    private TreePlan? _plan;

    protected internal override IReadOnlyList<Node> Create()
    {
        _plan ??= new TreePlan(new TemplateReader(Address).ReadScene(text));
        return _plan.Make(false);
    }
}
