namespace Tillory.MainMenu;

/// <summary>Those who answer players: on pages of their own, or by letter.</summary>
public static class CustomerSupport
{
    /// <summary>Somebody does.</summary>
    public static bool IsThere => Configs.Current is { SupportEmail.Length: > 0 } or { HelpshiftDesktopUrl.Length: > 0 };

    /// <summary>Opens a letter that tells what they would ask first. False when the player has nothing to write it with, or nobody would get it.</summary>
    public static bool TryWriteLetter(GameState state)
    {
        CloudController cloud = state.CloudController;
        string subject = $"Tillory: (v{ProjectContextResolver.Version.ClientVerString}),(cv{state.VersionController.ConfigVersion}),"
            + $"(L{state.ProgressController.NextRegularLevelId.GlobalIndex})";
        if (cloud.IsAuthorizedLoggedIn || cloud.IsAnonymousLoggedIn) subject += $",(ID:{cloud.UserId},{(cloud.IsAuthorizedLoggedIn ? "auth" : "anon")})";
        if (state.ABTestController.ActiveTestGroups is { Length: > 0 } groups) subject += $",(AB:{groups})";
        return Configs.Current.SupportEmail is { Length: > 0 } address && Links.OpenMail(address, subject);
    }
}
