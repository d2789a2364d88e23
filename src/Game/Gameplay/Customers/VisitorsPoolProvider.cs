using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Keeps customers ready, so that nobody has to be made while the player plays. New ones look different for as long as there are looks.</summary>
public sealed class VisitorsPoolProvider : BaseFarmComponent
{
    private const int PoolSize = 10;

    private readonly List<Visitor> _visitors = [];

    /// <summary>Looks that have not been seen since one of them was put back.</summary>
    private readonly List<string> _freeVisitorIds = [];

    private IReadOnlyList<string> _visitorIds = [];
    private VisitorsController _visitorsController = null!;
    private Chance _chance = null!;

    /// <summary>None when there is no template for the customer's look.</summary>
    public Visitor? Get()
    {
        if (_visitors.Count == 0) return Create(_visitorIds[_chance.Next(_visitorIds.Count)]);
        int index = -1;
        if (_freeVisitorIds.Count > 0)
        {
            int free = _chance.Next(_freeVisitorIds.Count);
            index = _visitors.FindIndex(visitor => visitor.VisitorId == _freeVisitorIds[free]);
            _freeVisitorIds.RemoveAt(free);
        }
        if (index < 0) index = _chance.Next(_visitors.Count);
        Visitor found = _visitors[index];
        _visitors.RemoveAt(index);
        return found;
    }

    public void Put(Visitor visitor)
    {
        if (_visitors.Contains(visitor))
        {
            Log.TraceError(FarmLogTag.Behaviour, this, "VisitorsPool already contains this visitor");
            return;
        }
        Prepare(visitor);
        _visitors.Add(visitor);
        if (!_freeVisitorIds.Contains(visitor.VisitorId)) _freeVisitorIds.Add(visitor.VisitorId);
    }

    protected override void InitInternal(Level level)
    {
        _visitorsController = level.VisitorsController;
        _chance = level.Chance;
        _visitorIds = level.CurLevelInfoProvider.GetVisitorIds();
        for (int i = 0; i < PoolSize && _visitorIds.Count > 0; i++)
            if (Create(_visitorIds[i % _visitorIds.Count]) is { } visitor) Put(visitor);
    }

    private Visitor? Create(string id)
    {
        Visitor? visitor = _visitorsController.GetVisitorFromCache(id)?.Create<Visitor>(Node);
        if (visitor == null) Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "There is no visitor '{0}'", id);
        else Prepare(visitor);
        return visitor;
    }

    private void Prepare(Visitor visitor)
    {
        visitor.Node.Active = false;
        visitor.Node.SetParent(Node, keepWorldPlace: false);
        visitor.Node.LocalPosition = Vector3.Zero;
        visitor.Node.LocalScale = Vector2.One;
    }
}
