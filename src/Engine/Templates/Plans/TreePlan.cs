namespace Tillory.Engine;

/// <summary>All objects of a template or scene, ready to be made again and again.</summary>
internal sealed class TreePlan
{
    private readonly int _count;

    public TreePlan(IReadOnlyList<ObjectPlan> roots)
    {
        Roots = roots;
        foreach (ObjectPlan plan in roots.SelectMany(root => root.All())) plan.Index = _count++;
    }

    public IReadOnlyList<ObjectPlan> Roots { get; }

    /// <summary>Makes the objects, asleep and with all their fields set.</summary>
    /// <param name="isInterface">True when they will stand below an object of the interface.</param>
    public Node[] Make(bool isInterface)
    {
        var built = new Built(_count);
        var roots = new Node[Roots.Count];
        for (int i = 0; i < roots.Length; i++) roots[i] = Make(Roots[i], null, isInterface, built);
        // Fields may refer to any object, so they are set when everything stands.
        foreach (ObjectPlan root in Roots) Fill(root, built);
        foreach (ObjectPlan root in Roots) Finish(root, built);
        built.Finish();
        return roots;
    }

    private static Node Make(ObjectPlan plan, Node? parent, bool isInterface, Built built)
    {
        Node node = built.Nodes[plan.Index] = Node.Detached(plan.Name);
        parent?.AddDetached(node);
        if (!plan.Active) node.Active = false;
        plan.Apply(node, isInterface);
        foreach (ItemPlan component in plan.Components) node.Add((Component)component.Class.New());
        foreach (ObjectPlan child in plan.Children) Make(child, node, node.Rect != null, built);
        return node;
    }

    private static void Fill(ObjectPlan plan, Built built)
    {
        Node node = built.Nodes[plan.Index];
        for (int i = 0; i < plan.Components.Count; i++) plan.Components[i].Fill(node.Components[i], built);
        foreach (ObjectPlan child in plan.Children) Fill(child, built);
    }

    private static void Finish(ObjectPlan plan, Built built)
    {
        Node node = built.Nodes[plan.Index];
        for (int i = 0; i < plan.Components.Count; i++)
            if (node.Components[i] is IAuthored authored) Tell(authored);
        foreach (ObjectPlan child in plan.Children) Finish(child, built);
    }

    private static void Tell(IAuthored component)
    {
        try
        {
            component.OnAuthored();
        }
        catch (Exception error)
        {
            Report.Exception(error, component);
        }
    }
}
