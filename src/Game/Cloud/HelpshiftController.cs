using QN.Web;

namespace Tillory.Core.Controller.Helpshift;

/// <summary>Brings the player to our support.</summary>
public sealed class HelpshiftController(
    GameState owner, WebRequestManager requestManager, DefsController defs, GeoInformationController geoInformation, ShopController shop,
    CloudController cloud, ABTestController abTest, VersionController version)
    : BaseStateController(owner)
{
    public override string Name => "helpshift";

    public override void Reset() { }
}
