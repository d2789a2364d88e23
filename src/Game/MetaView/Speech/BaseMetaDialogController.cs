namespace Tillory.Common.Meta;

/// <summary>Somebody, or something, in the town that can speak. Until it is given a town it sleeps, and says nothing.</summary>
public abstract class BaseMetaDialogController : GameComponent
{
    /// <summary>Which line of its kind was heard last, also before the last level.</summary>
    private static readonly Dictionary<string, int> LastLines = [];

    private MetaCommonComponents? _town;

    static BaseMetaDialogController() => World.Cleared += LastLines.Clear;

    protected BaseMetaDialogController() => Enabled = false;

    public required BaseMetaDialogView MetaDialogView { get; init; }

    public virtual bool CanShowRandomDialog => !MetaDialogView.IsShowing;

    /// <summary>What it could say now: its lines have this id and a number, counted from 0. Empty for nothing.</summary>
    protected abstract string RandomDialogTextIdPrefix { get; }

    public virtual void Init(MetaCommonComponents town)
    {
        _town = town;
        Enabled = true;
    }

    /// <summary>Whoever it was has left, in the middle of a sentence perhaps.</summary>
    public void Deinit()
    {
        Enabled = false;
        StopListening();
    }

    public void ShowRandomDialog()
    {
        if (GetRandomDialogText() is { Length: > 0 } line) MetaDialogView.Show(line, _town!.MetaController.DialogShowTime.Sec);
        else Log.TraceError(FarmLogTag.Meta, this, "BaseMetaDialogController.ShowRandomDialog: dialogTextId is null or empty");
    }

    protected override void OnEnabled() => _town!.MetaDialogManager.RegisterAvailableDialogController(this);

    protected override void OnDisabled()
    {
        _town!.MetaDialogManager.UnregisterAvailableDialogController(this);
        MetaDialogView.ForceHide();
    }

    private string GetRandomDialogText()
    {
        LocaleController texts = _town!.State.LocaleController;
        if (RandomDialogTextIdPrefix is not { Length: > 0 } prefix) return "";
        int count = texts.CountVariants(prefix);
        if (count > 0) return texts.Trans(prefix + PickOther(prefix, count));
        Log.TraceErrorFormat(FarmLogTag.Meta, "MetaDialogTextsContainer.GetDialogTexts: no dialog texts found for prefix '{0}'", prefix);
        return "";
    }

    /// <summary>Nobody says the same thing twice running, unless they know no more.</summary>
    private static int PickOther(string prefix, int count)
    {
        int line = count > 1 && LastLines.TryGetValue(prefix, out int last)
            ? (last + 1 + Chance.Looks.Next(count - 1)) % count
            : Chance.Looks.Next(count);
        LastLines[prefix] = line;
        return line;
    }
}
