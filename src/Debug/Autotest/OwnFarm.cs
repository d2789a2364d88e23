using System.Globalization;
using QN.Utils.Xml;

namespace Tillory.Autotest;

/// <summary>
/// A test plays on a farm of its own. The farm of whoever has started it lies beside the test's, as "save.xml.replaced", with its
/// key as "player.key.replaced", and can be had back.
/// </summary>
internal static class OwnFarm
{
    /// <summary>Names the farm that a test has begun. It is nobody's, and never takes the place of the one that was set aside for it.</summary>
    private const string TestFarmKey = "autotest_farm";

    private static GameState State => GameState.Instance;

    private static string Name => State.AdvertisementController.Saved.FirstLaunchTime.ToString("s", CultureInfo.InvariantCulture);

    public static void LeaveForNewOne()
    {
        State.Save();
        State.FinishSaving();
        string own = XmlUtils.GetDefaultDocumentPath(GameStateSerializer.GetFileName(isLocal: false)), aside = own + GameStateSerializer.Replaced;
        bool isOfTest = ProjectContextResolver.DeviceStorage.GetString(TestFarmKey) == Name;
        string left = isOfTest ? aside : own, onItsWay = own + ".kept";
        if (File.Exists(left)) File.Copy(left, onItsWay, overwrite: true);
        string key = PlayerKey.OfThisFolder.Path;
        if (!isOfTest && File.Exists(key)) File.Copy(key, key + GameStateSerializer.Replaced, overwrite: true);
        CheatHelper.ResetProfile();
        if (File.Exists(onItsWay)) File.Move(onItsWay, aside, overwrite: true);
        ProjectContextResolver.DeviceStorage.SetString(TestFarmKey, Name);
    }
}
