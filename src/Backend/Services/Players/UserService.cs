/*
 * Fetches a player's public details by running a script on the backend, since the lookup is not an
 * operation called directly; nothing is kept, so each call asks anew.
 */
using QN.BrainCloudSupport.Dto;

namespace QN.BrainCloudSupport.User;

/// <summary>Looks up other players.</summary>
public sealed class UserService(IJsonSerializer serializer)
{
    private readonly ScriptRunner _scripts = new(serializer, new ApiCallRunner(serializer));

    public Promise<GetPlayerBrainCloudEntityResponse?> GetPlayerBrainCloudEntity(string profileId) =>
        _scripts.RunDataScript<GetPlayerBrainCloudEntityResponse>("GetPlayerBrainCloudEntity", new GetPlayerBrainCloudEntityRequest(profileId));
}
