namespace QN.Backend;

/// <summary>Logs in with an account that the player has elsewhere.</summary>
public abstract class BrainCloudConnectorWithCredentials(EngineContext context, IJsonSerializer serializer) : BrainCloudConnector(context, serializer)
{
    private Credentials _credentials = new("", "");
    private Func<Promise<Credentials>>? _refresh;

    protected virtual string AuthUserId => _credentials.UserId;

    protected virtual string AuthToken => _credentials.Token;

    /// <param name="refresh">Asked for new ones before each login, where they don't last.</param>
    public void InitCredentials(string userId, string token, Func<Promise<Credentials>>? refresh = null)
    {
        _credentials = new Credentials(userId, token);
        _refresh = refresh;
    }

    public override Promise Login(bool switchAuth) => RefreshThen(() => base.Login(switchAuth));

    public override Promise TryAttachIdentity() => RefreshThen(base.TryAttachIdentity);

    private Promise RefreshThen(Func<Promise> step) => _refresh == null ? step() : _refresh().Then(fresh =>
    {
        _credentials = fresh;
        return step();
    });
}
