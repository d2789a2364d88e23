/*
 * Runs a step for each item while letting steps add and remove items. A removal leaves a null in
 * _items, so the places that a running loop counts on do not shift, and _places finds an item
 * without a search. A later Run closes these holes before its loop starts.
 */
namespace Tillory.Engine;

/// <summary>Steps in the order in which they joined. Steps may join and leave while the list runs; newcomers run from the next time on.</summary>
internal sealed class StepList<T> where T : class
{
    private readonly List<T?> _items = [];
    private readonly Dictionary<T, int> _places = new(ReferenceEqualityComparer.Instance);
    private bool _running;
    private int _holes;

    public bool IsEmpty => _places.Count == 0;

    public void Add(T item)
    {
        if (_places.TryAdd(item, _items.Count)) _items.Add(item);
    }

    public void Remove(T item)
    {
        if (!_places.Remove(item, out int place)) return;
        _items[place] = null;
        _holes++;
    }

    public void Run(Action<T> step)
    {
        // Closing moves items to lower places, so a loop already under way could miss some.
        if (_holes > 0 && !_running) Close();
        _running = true;
        for (int i = 0, count = _items.Count; i < count; i++)
        {
            if (_items[i] is not { } item) continue;
            try
            {
                step(item);
            }
            catch (Exception exception)
            {
                Report.Exception(exception, item);
            }
        }
        _running = false;
    }

    public void Clear()
    {
        _items.Clear();
        _places.Clear();
        _holes = 0;
    }

    /// <summary>
    /// With a, null, b the item b moves from place 2 to 1, and the one entry left over at the end
    /// is cut off.
    /// </summary>
    private void Close()
    {
        int end = 0;
        for (int i = 0; i < _items.Count; i++)
        {
            if (_items[i] is not { } item) continue;
            _places[item] = end;
            _items[end++] = item;
        }
        _items.RemoveRange(end, _items.Count - end);
        _holes = 0;
    }
}
