namespace QN.Backend;

/// <summary>
/// Its token is an identity token. Where the last session's profile has this account already, it is taken up without asking for the account again.
/// </summary>
public sealed class BrainCloudAppleConnector(EngineContext context, IJsonSerializer serializer) : BrainCloudSocialConnector(context, serializer, "Apple")
{
    private const string AppleIdentityKey = "Apple";

    public override ConnectorType ConnectorType => ConnectorType.Apple;

    protected override string NameForAttaching => "Apple";

    protected override async void AuthenticateAccount(Promise<DataResponse<UserInfo>> attempt, bool switchAuth)
    {
        IReadOnlyDictionary<string, string> identities = await Wrapper.GetIdentities();
        if (identities.TryGetValue(AppleIdentityKey, out string? known) && known == AuthUserId)
        {
            Authenticate(attempt, "AuthenticateAnonymous", "AuthenticateAnonymous", new { });
            return;
        }
        string operation = switchAuth ? "SmartSwitchAuthenticateApple" : "AuthenticateApple";
        Authenticate(attempt, operation, operation, new { userId = AuthUserId, token = AuthToken, forceCreate = true });
    }
}
