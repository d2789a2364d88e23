namespace Tillory.Starter.DebugDrawables.Menus;

/// <summary>The games portal around the game, and its ads.</summary>
public sealed class AgRuDebugMenu(IDebugMenuOwner owner, IAgRuManager portal) : BaseDebugMenu(owner)
{
    public override string Name => "AgRu";

    public override void Draw()
    {
        int row = 1;
        if (portal.CurPlayerInfo is { } player)
        {
            ScopedLabel($"PlayerId: {player.PlayerId}\nGame SID: {player.GameSid}\nApp Id: {player.AppId}\nIs authorized: {portal.IsAuthorized}", 0, 0, (6, 2));
            row = 2;
        }
        else
        {
            ScopedWideLabel("Player info is null", 0, 0);
        }
        if (!portal.IsAuthorized && ScopedWideButton("Authorize", 0, row++)) portal.Authorize();
        if (ScopedWideButton("Print SDK options", 0, row++)) portal.PrintSdkOptions();
        if (ScopedWideButton("Show ad (default)", 0, row++)) portal.ShowAd("default");
        if (ScopedWideButton("Show ad (rewarded)", 0, row)) portal.ShowAd("rewarded");
    }
}
