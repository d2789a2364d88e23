using Tillory.Tests.Economy;

namespace Tillory.Tests.State;

/// <summary>A player whose store brings an account along.</summary>
public sealed class AccountTests : EconomyTest
{
    private const string Player = """{"data":{"sessionId":"s","profileId":"p"},"status":200}""", Saved = """{"data":{"version":1},"status":200}""";

    private readonly ScriptedClient _cloud = new();

    /// <summary>With the account goes the farm on this machine, so it has to be in the cloud by then.</summary>
    [Fact]
    public void Nobody_leaves_an_account_before_the_farm_is_safe()
    {
        using var settings = new CloudSettings("http://127.0.0.1:9");
        GameState state = Open();
        PlatformAccounts.Steam = new ScriptedStore();
        BrainCloudWrapperHolder.Instance = _cloud.Answer("SmartSwitchAuthenticateSteam", Player).Answer("AuthenticateSteam", Player)
            .Answer("ReadSingleton", ReasonCodes.NoSuchEntity).Answer("UpdateSingleton", Saved);
        CheatHelper.ResetProfile();
        CloudController cloud = state.CloudController;
        cloud.PerformAuthorizedLogin();
        Step();
        Assert.True(cloud.IsAuthorizedLoggedIn && state.StateController.IsSaved);

        Play(state);
        _cloud.Answer("UpdateSingleton", ReasonCodes.NetworkErrorTimeout);
        LeaveAccount();
        Assert.True(cloud.IsAuthorizedLoggedIn);

        _cloud.Answer("UpdateSingleton", Saved);
        state.SaveAndUpload(important: true);
        Play(state);
        using (state.BeginUnsaveGroup(saveAnyways: false)) LeaveAccount();
        Assert.True(cloud.IsAuthorizedLoggedIn);
        Assert.Equal(2, state.ProgressController.NextLevelId!.LevelIndex);

        LeaveAccount();
        Assert.False(cloud.IsAuthorizedLoggedIn);
        state.StateController.TryHandleStateResult();
        Assert.Equal(0, state.ProgressController.NextLevelId!.LevelIndex);

        void LeaveAccount()
        {
            cloud.AuthorizedLogout();
            Step(frames: 3);
        }
    }
}
