namespace Tillory.Core.Controller;

public sealed class FacebookAdapter(IFacebookSdk sdk, Action<bool>? onInit, Action<LoginResultState>? onLogin, Action? onLogout)
    : BaseAdapter(onInit, onLogin, onLogout)
{
    private static readonly string[] Permissions = ["public_profile", "email"];

    private string _userId = "", _token = "";

    public override bool IsLoggedIn => sdk is { IsInitialized: true, IsLoggedIn: true };
    public override string UserId => _userId;
    public override string AuthToken => _token;

    public override void Init()
    {
        if (sdk.IsInitialized) OnInitComplete();
        else sdk.Init(OnInitComplete);
    }

    public override void Login()
    {
        if (sdk.IsLoggedIn) Log.TraceError(FarmLogTag.Facebook, "Login: can't log in – already logged in");
        else sdk.LogInWithReadPermissions(Permissions, OnLoginComplete);
    }

    public override void Logout()
    {
        if (!sdk.IsLoggedIn)
        {
            Log.TraceError(FarmLogTag.Facebook, "Logout: can't log out – not logged in");
            return;
        }
        sdk.LogOut();
        OnLogout();
    }

    private void OnInitComplete()
    {
        if (!sdk.IsInitialized)
        {
            Log.TraceError(FarmLogTag.Facebook, "OnInitComplete: failed to Initialize Facebook SDK");
            OnInit(false);
            return;
        }
        sdk.ActivateApp();
        OnInit(true);
        if (!IsLoggedIn) return;
        UpdateCredentials();
        OnLogin(LoginResultState.Success);
    }

    private void OnLoginComplete(FacebookLoginResult result)
    {
        if (sdk.IsLoggedIn)
        {
            UpdateCredentials();
            OnLogin(LoginResultState.Success);
            return;
        }
        if (!result.IsCancelled)
            Log.TraceErrorFormat(FarmLogTag.Facebook, "OnLoginComplete: login failed: {0}\n{1}", result.Error, result.RawResult);
        OnLogin(result.IsCancelled ? LoginResultState.Cancelled : LoginResultState.Error);
    }

    private void UpdateCredentials()
    {
        (_userId, _token) = (sdk.UserId, sdk.AccessToken);
        UserProperty.Tell("facebook_id", _userId);
    }
}
