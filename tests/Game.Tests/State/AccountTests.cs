using Tillory.Tests.Economy;

namespace Tillory.Tests.State;

/// <summary>A player whose store brings an account along.</summary>
public sealed class AccountTests : EconomyTest
{
    private const string Player = """{"data":{"sessionId":"s","profileId":"p"},"status":200}""", Saved = """{"data":{"version":1},"status":200}""";

    private readonly ScriptedClient _cloud = new();

    private const string NewerGame = "9.0.0.0", OtherFarm = "0.0.0.0";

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

        // The cloud does not take what is there, for it holds something else.
        foreach (string client in (string[])[NewerGame, OtherFarm])
        {
            string farm = "<root><progress farm='America' level='2'/><advertisement first_launch_time='1'/></root>";
            _cloud.Answer("UpdateSingleton", ReasonCodes.EntityVersionMismatch, Saved)
                .Answer("ReadSingleton", $$$"""{"data":{"version":7,"data":{"clientVersion":"{{{client}}}","stateVersion":1,"body":"{{{farm}}}"}},"status":200}""");
            LeaveAccount();
            Assert.True(cloud.IsAuthorizedLoggedIn && state.StateController.HasQuestion);
            Assert.Equal(1, state.ProgressController.NextLevelId!.LevelIndex);
        }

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

    [Fact]
    public void A_login_that_fails_costs_no_farm()
    {
        using var settings = new CloudSettings("http://127.0.0.1:9");
        GameState state = Open();
        PlatformAccounts.Steam = new ScriptedStore();
        BrainCloudWrapperHolder.Instance = _cloud.Answer("AuthenticateSteam", ReasonCodes.FacebookError);
        CheatHelper.ResetProfile();
        Play(state);
        state.CloudController.PerformAuthorizedLogin();
        Step();
        state.StateController.TryHandleStateResult();
        Assert.Equal(1, _cloud.Count("AuthenticateSteam"));
        Assert.Equal(1, state.ProgressController.NextLevelId!.LevelIndex);
    }
}
