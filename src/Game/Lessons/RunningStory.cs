namespace Tillory.Tutorial;

/// <summary>For all who keep still while the characters talk, and for whoever shows what they talk about.</summary>
public static class RunningStory
{
    static RunningStory() => World.Cleared += static () =>
    {
        IsActive = false;
        DialogHelper = null;
    };

    public static bool IsActive { get; set; }

    /// <summary>Belongs to the scene that is open. Null for one where there is nothing to show.</summary>
    public static IDialogHelper? DialogHelper { get; private set; }

    public static void RegisterHelper(IDialogHelper helper) => DialogHelper = helper;

    public static void UnregisterHelper() => DialogHelper = null;
}
