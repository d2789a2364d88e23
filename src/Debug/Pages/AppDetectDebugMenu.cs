namespace Tillory.Starter.DebugDrawables.Menus;

/// <summary>Which of our games are on this device.</summary>
public sealed class AppDetectDebugMenu(IDebugMenuOwner owner) : BaseDebugMenu(owner)
{
    public override string Name => "AppDetect";

    public override void Draw()
    {
        foreach ((int i, string app) in AppDetect.AvailableAppIds.Index()) ScopedWideLabel($"{app}: {AppDetect.IsAppInstalled(app, force: false)}", 0, i);
    }
}
