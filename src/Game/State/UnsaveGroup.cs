namespace Tillory.Core.State;

/// <summary>
/// Makes one save of many: while a group is open nothing is written, and the end of the outermost one saves if somebody wanted to meanwhile.
/// <code>using (GameState.Instance.BeginUnsaveGroup(saveAnyways: false)) { … }</code>
/// </summary>
public sealed class UnsaveGroup(Action end) : IDisposable
{
    private Action? _end = end;

    public void Dispose()
    {
        Action? end = _end;
        _end = null;
        end?.Invoke();
    }
}
