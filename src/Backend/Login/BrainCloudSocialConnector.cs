using System.Globalization;

namespace QN.Backend;

/// <summary>A login with an account of one of the large services, which all work alike.</summary>
/// <param name="account">The service's name, as the backend's operations have it.</param>
public abstract class BrainCloudSocialConnector(EngineContext context, IJsonSerializer serializer, string account)
    : BrainCloudConnectorWithCredentials(context, serializer)
{
    protected virtual string NameForAttaching => account.ToLowerInvariant();

    protected override void Authenticate(Promise<DataResponse<UserInfo>> attempt, bool switchAuth)
    {
        if (FindMissing("Authenticate", account.ToLowerInvariant()) is { } missing) attempt.Reject(missing);
        else AuthenticateAccount(attempt, switchAuth);
    }

    protected virtual void AuthenticateAccount(Promise<DataResponse<UserInfo>> attempt, bool switchAuth) =>
        Authenticate(attempt, "Authenticate" + account, (switchAuth ? "SmartSwitchAuthenticate" : "Authenticate") + account,
            new { userId = AuthUserId, token = AuthToken, forceCreate = true });

    protected override void AttachIdentity()
    {
        if (FindMissing("AttachIdentity", NameForAttaching) is { } missing) OnAttachFail(missing);
        else Wrapper.Call("BrainCloudIdentity", $"Attach{account}Identity", new { userId = AuthUserId, token = AuthToken }, OnAttachSuccess, OnAttachFail);
    }

    private InvalidOperationException? FindMissing(string method, string name)
    {
        string? what = string.IsNullOrWhiteSpace(AuthUserId) ? "user id" : string.IsNullOrWhiteSpace(AuthToken) ? "auth token" : null;
        if (what == null) return null;
        string message = string.Create(CultureInfo.InvariantCulture, $"{GetType().Name}.{method}: no {name} {what} provided");
        Log.TraceError(LogTag.BrainCloud, message);
        return new InvalidOperationException(message);
    }
}
