using System.Globalization;
using QN.Utils.Xml;

namespace Tillory.Cheats;

/// <summary>
/// Tests and cheats that begin anew do so on a farm of their own. The one that the maker has played lies beside it, as "save.xml.replaced", with its
/// key as "player.key.replaced", and can be had back.
/// </summary>
internal static class OwnFarm
{
    /// <summary>Names the farm that was begun last in this way. It is nobody's, and never takes the place of the one that was set aside for it.</summary>
    private const string TrialFarmKey = "autotest_farm";

    private static GameState State => GameState.Instance;

    private static string Name => State.AdvertisementController.Saved.FirstLaunchTime.ToString("s", CultureInfo.InvariantCulture);

    public static void LeaveFor(Action beginAnew)
    {
        State.Save();
        State.FinishSaving();
        string own = XmlUtils.GetDefaultDocumentPath(GameStateSerializer.GetFileName(isLocal: false)), aside = own + GameStateSerializer.Replaced;
        bool isOnTrial = ProjectContextResolver.DeviceStorage.GetString(TrialFarmKey) == Name;
        string left = isOnTrial ? aside : own, onItsWay = own + ".kept";
        if (File.Exists(left)) File.Copy(left, onItsWay, overwrite: true);
        if (!isOnTrial) SetKeyAside(PlayerKey.OfThisFolder.Path);
        beginAnew();
        if (File.Exists(onItsWay)) File.Move(onItsWay, aside, overwrite: true);
        ProjectContextResolver.DeviceStorage.SetString(TrialFarmKey, Name);
    }

    /// <summary>A farm that was never in the cloud has none, and must not find another one's.</summary>
    private static void SetKeyAside(string key)
    {
        File.Delete(key + GameStateSerializer.Replaced);
        if (File.Exists(key)) File.Copy(key, key + GameStateSerializer.Replaced);
    }
}
