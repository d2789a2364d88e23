namespace Tillory.MainMenu;

/// <summary>In the town there is nothing yet that a dialog could point to. Whoever talks about something goes on all the same.</summary>
public sealed class MainMenuDialogHelper : IDialogHelper
{
    public MainMenuDialogHelper() => RunningStory.RegisterHelper(this);

    public void Deinit() => RunningStory.UnregisterHelper();

    public Motion GetFocusAnim(string targetName) => Motion.Sequence().Then(() => ForceFocus(targetName));

    public void ForceFocus(string targetName) => Log.TraceErrorFormat(FarmLogTag.Dialog,
        "The menu cannot show \"{0}\": take the focus out of the dialog, or teach {1} where it is", targetName, nameof(MainMenuDialogHelper));
}
