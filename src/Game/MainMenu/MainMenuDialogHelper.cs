namespace Tillory.MainMenu;

/// <summary>In the town there is nothing yet that a dialog could point to.</summary>
public sealed class MainMenuDialogHelper : IDialogHelper
{
    public MainMenuDialogHelper() => RunningStory.RegisterHelper(this);

    public void Deinit() => RunningStory.UnregisterHelper();

    public Motion GetFocusAnim(string targetName) => throw Unknown(targetName);

    public void ForceFocus(string targetName) => throw Unknown(targetName);

    private static NotImplementedException Unknown(string targetName) =>
        new($"The menu cannot show \"{targetName}\": take the focus out of the dialog, or teach {nameof(MainMenuDialogHelper)} where it is");
}
