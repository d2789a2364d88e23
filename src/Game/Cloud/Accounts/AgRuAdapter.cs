namespace Tillory.Core.Controller;

/// <summary>The player has logged in to the portal before the game came up, and cannot do so from here.</summary>
public sealed class AgRuAdapter(IAgRuManager portal, Action<bool>? onInit, Action<LoginResultState>? onLogin, Action? onLogout)
    : BaseAdapter(onInit, onLogin, onLogout)
{
    private bool _isLoggedIn = portal.IsAuthorized;

    public override bool IsLoggedIn => _isLoggedIn;
    public override string UserId => portal.CurPlayerInfo?.PlayerId ?? "";
    public override string AuthToken => portal.CurPlayerInfo?.AuthKey ?? "";

    public bool IsPlayerLoggedIn => portal.IsAuthorized;

    public override void Init() => OnInit(true);

    public override void Login()
    {
        if (!portal.IsAuthorized)
        {
            Log.TraceError(FarmLogTag.AgRu, "AgRuAdapter.Login: manual login not supported");
            return;
        }
        _isLoggedIn = true;
        OnLogin(LoginResultState.Success);
    }

    public override void Logout()
    {
        if (portal.IsAuthorized)
        {
            Log.TraceError(FarmLogTag.AgRu, "AgRuAdapter.Logout: Logout called when AgRu is logged in");
            return;
        }
        _isLoggedIn = false;
        OnLogout();
    }
}
