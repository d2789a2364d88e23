namespace Tillory.Common.Meta;

/// <summary>Somebody, or something, in the town that can speak. Until it is given a town it sleeps, and says nothing.</summary>
public abstract class BaseMetaDialogController : GameComponent
{
    /// <summary>Which line of its kind was heard last, also before the last level.</summary>
    private static readonly Dictionary<string, int> LastLines = [];

    private MetaCommonComponents? _town;

    static BaseMetaDialogController() => World.Cleared += LastLines.Clear;

    protected BaseMetaDialogController() => Enabled = false;

    public required MetaDialogView MetaDialogView { get; init; }

    public virtual bool CanShowRandomDialog => !MetaDialogView.IsShowing;

    /// <summary>What it could say now: the id of the first line, which ends with 0. The others are numbered on from there. Empty for nothing.</summary>
    protected abstract string FirstLine { get; }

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
        if (PickLine() is { Length: > 0 } line) MetaDialogView.Show(line, _town!.MetaController.DialogShowTime.Sec);
    }

    protected override void OnEnabled() => _town!.MetaDialogManager.Register(this);

    protected override void OnDisabled()
    {
        _town!.MetaDialogManager.Unregister(this);
        MetaDialogView.ForceHide();
    }

    private string PickLine()
    {
        LocaleController texts = _town!.State.LocaleController;
        if (FirstLine is not { Length: > 0 } first) return "";
        string prefix = first[..^1];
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
