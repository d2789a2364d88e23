namespace Tillory.Core.Controller;

public sealed class SteamAdapter(ISteamService steam, Action<bool>? onInit, Action<LoginResultState>? onLogin, Action? onLogout)
    : BaseAdapter(onInit, onLogin, onLogout)
{
    private bool _isLoggedIn;

    public override bool IsLoggedIn => _isLoggedIn && steam.HasAuthSessionTicket;
    public override string UserId => steam.SteamUserId;
    public override string AuthToken => steam.AuthSessionTicket;

    public override void Init() => OnInit(true);

    public override void Login()
    {
        if (_isLoggedIn)
        {
            Log.TraceError(LogTag.Steam, "SteamAdapter.Login: can't log in – already logged in");
            return;
        }
        if (!steam.HasAuthSessionTicket) return;
        _isLoggedIn = true;
        OnLogin(IsLoggedIn ? LoginResultState.Success : LoginResultState.Error);
    }

    public override void Logout() => OnLogout();
}
