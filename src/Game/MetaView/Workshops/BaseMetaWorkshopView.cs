namespace Tillory.Common.Meta;

/// <summary>
/// Shows how a workshop makes one product after the other. Each is planned as a whole when it is begun, so that its last step ends with the work of
/// the town; nobody asks the town in between.
/// </summary>
public abstract class BaseMetaWorkshopView : MetaObjectPart<RuntimeMetaPlacedFactoryState>, IUpdate
{
    private List<FigureView> _figures = [];
    private RuntimeMetaFactoryProductionLineState? _line;

    public virtual void Update()
    {
        foreach (FigureView figure in _figures) figure.TimeScale = MetaController.MetaGameplaySpeed;
    }

    protected override void Begin()
    {
        _line = FindLine();
        if (_line == null)
        {
            Node.Destroy();
            return;
        }
        _figures = Node.GetAllBelow<FigureView>(inactiveToo: true);
        foreach (RuntimeMetaProductionInternalStorage storage in State.InputInternalStorages.Values) Listen(storage.OnResourceAmountChanged, OnInputChanged);
        Listen(_line.OnIsProducingChanged, _ => Show());
        Listen(State.OnIsActiveChanged, _ => Show());
        Show();
    }

    /// <summary>Nothing is made.</summary>
    protected abstract void Rest();

    /// <summary>A courier has brought something while nothing is made.</summary>
    protected virtual void Receive() { }

    /// <param name="time">Seconds that a product takes.</param>
    /// <param name="elapsed">Seconds that this one has taken already.</param>
    protected abstract void Make(float time, float elapsed);

    private RuntimeMetaFactoryProductionLineState? FindLine()
    {
        IReadOnlyList<RuntimeMetaFactoryProductionLineState> lines = State.ProductionLineStates;
        if (lines.Count == 0) Log.TraceError(FarmLogTag.Behaviour, this, "Unexpected scenario: no production lines");
        if (lines.Count > 1) Log.TraceError(FarmLogTag.Behaviour, this, "Unexpected scenario: more than one production line");
        return lines.Count > 0 ? lines[0] : null;
    }

    private void OnInputChanged((int Before, int Now) amount)
    {
        if (amount.Now > amount.Before && !_line!.IsProducing) Receive();
    }

    /// <summary>No time passes where no road leads: nobody works there, and goes on later where they stopped.</summary>
    private void Show()
    {
        if (State.IsActive && _line!.IsProducing) Make(_line.ProductionTime, _line.ProductionTimer);
        else Rest();
    }
}
