namespace QN.Utils;

/// <summary>Frees memory that nobody needs: between scenes, and at once when the machine runs short.</summary>
public sealed class MemoryManager : SingleBehaviour<MemoryManager>
{
    private const double MaxFreeInterval = 10;

    private readonly List<Action<bool>> _beforeFree = [];
    private double _lastWarning;

    /// <param name="action">Lets go of what it can; hears whether the machine runs short.</param>
    public void RegisterForBeforeMemoryWarning(Action<bool> action) => _beforeFree.Add(action);

    /// <summary>Not right after the machine ran short, when everything has just been freed; forced always.</summary>
    public bool IsCanFreeMemory(bool forced) => forced || Time.Real >= _lastWarning + MaxFreeInterval;

    public bool TrySafeClearMemory(bool forced)
    {
        if (!IsCanFreeMemory(forced)) return false;
        foreach (Action<bool> action in _beforeFree) Tell(action, forced);
        Assets.UnloadUnused();
        if (forced) Assets.UnloadUnused(); // now also what finalizers have let go of
        return true;
    }

    /// <summary>For a system that tells when memory runs short. Those of desktops do not.</summary>
    public void OnMemoryWarning()
    {
        TrySafeClearMemory(forced: true);
        _lastWarning = Time.Real;
    }

    private static void Tell(Action<bool> action, bool forced)
    {
        try
        {
            action(forced);
        }
        catch (Exception exception)
        {
            Log.TraceException(exception);
        }
    }
}
