namespace QN.Backend;

/// <summary>Its token is a session ticket.</summary>
public sealed class BrainCloudSteamConnector(EngineContext context, IJsonSerializer serializer) : BrainCloudSocialConnector(context, serializer, "Steam")
{
    public override ConnectorType ConnectorType => ConnectorType.Steam;

    protected override string NameForAttaching => "Steam";
}
