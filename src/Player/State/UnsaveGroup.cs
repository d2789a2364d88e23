namespace Tillory.Core.State;

/// <summary>
/// Makes one save of many: while a group is open nothing is written, and the end of the outermost one saves if somebody wanted to meanwhile.
/// <code>using (GameState.Instance.BeginUnsaveGroup(saveAnyways: false)) { … }</code>
/// </summary>
public struct UnsaveGroup : IDisposable
{
    private readonly bool _saveAnyways;
    private ISavedGame? _owner;

    public UnsaveGroup(ISavedGame owner, bool saveAnyways)
    {
        _owner = owner;
        _saveAnyways = saveAnyways;
    }

    public void Dispose()
    {
        ISavedGame? owner = _owner;
        _owner = null;
        owner?.EndUnsaveGroup(_saveAnyways);
    }
}
