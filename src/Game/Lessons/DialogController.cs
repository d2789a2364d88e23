namespace Tillory.Core.Controller;

/// <summary>Finds the characters' dialogs and remembers which were held.</summary>
public sealed class DialogController(ISavedGame owner, IConfigsLoader configs) : RecordController<DialogControllerState>(owner)
{
    private DialogConfig _config = new();

    public override string Name => "dialog";

    public override void TryRefreshConfig() => _config = configs.GetLatest<DialogConfig>() ?? new DialogConfig();

    /// <summary>Null, after saying so, when there is no such dialog.</summary>
    public DialogInfo? GetDialogInfo(string id)
    {
        DialogInfo? found = _config.Dialogs.Find(dialog => dialog.Id == id);
        if (found == null) Log.TraceErrorFormat(FarmLogTag.Dialog, "No dialog with id '{0}' in DialogConfig", id);
        return found;
    }

    public bool IsDialogFinished(string id) => Saved.FinishedDialogIds.Contains(id);

    public void SetDialogFinished(string id)
    {
        if (IsDialogFinished(id)) return;
        Saved.FinishedDialogIds.Add(id);
        Owner.Save();
    }
}
