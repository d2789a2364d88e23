using System.Runtime.InteropServices;

namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>What kind of machine this is. Nothing of it tells whose.</summary>
internal static class DeviceDetector
{
    public const string ApplicationId = "com.tillory";

    public static string Model => RuntimeInformation.OSArchitecture.ToString();

    public static string OperationSystem => RuntimeInformation.OSDescription;

    public static int DeviceType => PlatformDetector.IsMobileRuntimePlatform() ? 1 : 2;
}
