namespace QN.Backend;

/// <summary>Both ways to log in, for anyone who does not care which: by this device, or by an account that the player has chosen.</summary>
public sealed class CrossCloudConnector(ICloudConnector anonymous, ICloudConnector authorized)
{
    public string UserId => authorized.IsLoggedIn ? authorized.UserId : anonymous.UserId;

    public bool IsLoggedIn(bool isAuthorized) => !isAuthorized && anonymous.IsLoggedIn || authorized.IsLoggedIn;

    public void Init(ConnectorSettings settings)
    {
        anonymous.Init(settings);
        authorized.Init(settings);
    }

    public Promise Login(bool isAuthorized) => Choose(isAuthorized).Login(switchAuth: true);

    public Promise EnsureLogin(bool isAuthorized) =>
        isAuthorized ? authorized.LoginPromise : Promise.First(authorized.LoginPromise, anonymous.LoginPromise);

    public void Logout(bool isAuthorized) => Choose(isAuthorized).Logout(resetStoredId: true);

    private ICloudConnector Choose(bool isAuthorized) => isAuthorized ? authorized : anonymous;
}
