namespace Tillory.Core.Controller;

/// <summary>Asks a platform for the player's account. What it finds out reaches the three callbacks.</summary>
public abstract class BaseAdapter(Action<bool>? onInit, Action<LoginResultState>? onLogin, Action? onLogout)
{
    public abstract bool IsLoggedIn { get; }
    public abstract string UserId { get; }
    public abstract string AuthToken { get; }

    public abstract void Init();
    public abstract void Login();
    public abstract void Logout();

    protected void OnInit(bool success) => onInit?.Invoke(success);

    protected void OnLogin(LoginResultState result) => onLogin?.Invoke(result);

    protected void OnLogout() => onLogout?.Invoke();
}
