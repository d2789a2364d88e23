namespace Tillory.Core.Controller.Helpshift;

/// <summary>Brings the player to our support.</summary>
public sealed class HelpshiftController(
    ISavedGame owner, WebRequestManager requestManager, DefsController defs, GeoInformationController geoInformation, ShopController shop,
    CloudController cloud, ABTestController abTest, VersionController version)
    : BaseStateController(owner)
{
    public override string Name => "helpshift";

    /// <summary>The player can ask us to delete the account.</summary>
    public bool CanDeleteProfile => false;

    public override void Reset() { }

    /// <summary>Opens what others have asked. False when this build does without our support's pages.</summary>
    public bool TrySafeShowFaq() => false;

    /// <summary>Lets the player write to us.</summary>
    public void ShowConversation() { }

    /// <summary>Writes to us in the player's name. False when that did not get there.</summary>
    public Task<bool> CreateIssue(string title, string message) => Task.FromResult(false);
}
