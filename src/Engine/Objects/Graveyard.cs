/*
 * Queues each object once, by its IsDoomed flag, and destroys the queued ones in Empty: nodes
 * directly, components through their node.
 */
namespace Tillory.Engine;

/// <summary>What was destroyed in this frame lives on until its end.</summary>
internal static class Graveyard
{
    private static readonly List<EngineObject> Doomed = [];

    public static void Add(EngineObject item)
    {
        if (item.IsDestroyed || item.IsDoomed) return;
        item.IsDoomed = true;
        Doomed.Add(item);
    }

    public static void Empty()
    {
        // Count is read anew each round, so what gets doomed meanwhile still goes in this pass.
        for (int i = 0; i < Doomed.Count; i++)
        {
            if (Doomed[i].IsDestroyed) continue;
            if (Doomed[i] is Node node) node.DestroyNow();
            else if (Doomed[i] is Component component) component.Node.Remove(component);
        }
        Doomed.Clear();
    }

    public static void Reset() => Doomed.Clear();
}
