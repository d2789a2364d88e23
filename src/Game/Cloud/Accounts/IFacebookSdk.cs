namespace Tillory.Core.Controller;

/// <summary>The social network's own client on phones.</summary>
public interface IFacebookSdk
{
    bool IsInitialized { get; }
    bool IsLoggedIn { get; }
    string UserId { get; }
    string AccessToken { get; }

    void Init(Action onComplete);
    void ActivateApp();
    void LogInWithReadPermissions(IReadOnlyList<string> permissions, Action<FacebookLoginResult> onComplete);
    void LogOut();
    void LogAppEvent(string name, IReadOnlyDictionary<string, object> parameters);
}
