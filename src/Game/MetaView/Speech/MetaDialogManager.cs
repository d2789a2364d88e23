namespace Tillory.Common.Meta;

/// <summary>Lets somebody in the town say something now and then: anyone who is there and has something to say.</summary>
public sealed class MetaDialogManager : BaseTownComponent, IUpdate
{
    private readonly List<BaseMetaDialogController> _present = [], _candidates = [];
    private readonly CustomTimer _randomDialogTimer = new(interval: 0);
    private MetaController? _town;
    private ITownWindows? _windows;
    private TownFrame? _frame;
    private BaseMetaDialogController? _speaker;

    public void Update()
    {
        if (_speaker is { MetaDialogView.IsShowing: true } speaker && !CanBeRead(speaker)) speaker.MetaDialogView.ForceHide();
        if (_randomDialogTimer.Tick(Time.Delta * MetaController.MetaGameplaySpeed)) ForceShowRandomDialog();
    }

    public void RegisterAvailableDialogController(BaseMetaDialogController speaker) => _present.Add(speaker);

    public void UnregisterAvailableDialogController(BaseMetaDialogController speaker) => _present.Remove(speaker);

    /// <summary>At once, unless somebody is just explaining something. The next one comes after a new interval.</summary>
    public void ForceShowRandomDialog()
    {
        // Not every player has a town.
        if (_town == null) return;
        StartInterval(_town);
        if (RunningLesson.IsActive) return;
        foreach (BaseMetaDialogController speaker in _present)
            if (CanSpeak(speaker)) _candidates.Add(speaker);
        if (_candidates.Count > 0) LetSpeak(_candidates[Chance.Looks.Next(_candidates.Count)]);
        _candidates.Clear();
    }

    /// <summary>Whoever is asked speaks at once, unless nobody could read it.</summary>
    public void TryLetSpeak(BaseMetaDialogController speaker)
    {
        if (CanSpeak(speaker)) LetSpeak(speaker);
    }

    protected override void InitInternal(MetaCommonComponents town)
    {
        _town = town.MetaController;
        _windows = town.Windows;
        _frame = town.Frame;
        StartInterval(_town);
    }

    private void LetSpeak(BaseMetaDialogController speaker)
    {
        _speaker = speaker;
        speaker.ShowRandomDialog();
    }

    private bool CanSpeak(BaseMetaDialogController speaker) => speaker.CanShowRandomDialog && CanBeRead(speaker);

    /// <summary>All of the bubble is in view, no button or window lies over it, it hides none, and the characters of a story don't stand before it.</summary>
    private bool CanBeRead(BaseMetaDialogController speaker) =>
        !RunningStory.IsActive && _windows is { HasWindows: false } && _frame?.HasRoomForSpeech(speaker.MetaDialogView.Area) != false;

    private void StartInterval(MetaController town) =>
        _randomDialogTimer.Reset(Chance.Looks.Between(town.RandomDialogMinInterval.Sec, town.RandomDialogMaxInterval.Sec));
}
