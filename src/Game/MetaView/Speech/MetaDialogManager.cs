namespace Tillory.Common.Meta;

/// <summary>Lets somebody in the town say something now and then: anyone who is there and has something to say.</summary>
public sealed class MetaDialogManager : BaseTownComponent, IUpdate
{
    private readonly List<BaseMetaDialogController> _present = [], _candidates = [];
    private readonly CustomTimer _randomDialogTimer = new(interval: 0);
    private MetaController? _town;

    public void Update()
    {
        if (_randomDialogTimer.Tick(Time.Delta * MetaController.MetaGameplaySpeed)) ShowRandomDialog();
    }

    public void Register(BaseMetaDialogController speaker) => _present.Add(speaker);

    public void Unregister(BaseMetaDialogController speaker) => _present.Remove(speaker);

    /// <summary>At once. The next one comes after a new interval.</summary>
    public void ShowRandomDialog()
    {
        // Not every player has a town.
        if (_town == null) return;
        StartInterval(_town);
        foreach (BaseMetaDialogController speaker in _present)
            if (speaker.CanShowRandomDialog) _candidates.Add(speaker);
        if (_candidates.Count > 0) _candidates[Chance.Looks.Next(_candidates.Count)].ShowRandomDialog();
        _candidates.Clear();
    }

    protected override void InitInternal(MetaCommonComponents town)
    {
        _town = town.MetaController;
        StartInterval(_town);
    }

    private void StartInterval(MetaController town) =>
        _randomDialogTimer.Reset(Chance.Looks.Between(town.RandomDialogMinInterval.Sec, town.RandomDialogMaxInterval.Sec));
}
