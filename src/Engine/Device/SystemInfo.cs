using System.Net.NetworkInformation;
using System.Security.Cryptography;
using System.Text;

namespace Tillory.Engine;

/// <summary>What the program may know of the machine it runs on.</summary>
public static class SystemInfo
{
    private const int Unasked = -1;
    private static int _reachability = Unasked;
    private static (string Folder, string Id) _device;
    private static SystemLanguage? _language;

    static SystemInfo()
    {
        try
        {
            NetworkChange.NetworkAddressChanged += static (_, _) => Volatile.Write(ref _reachability, Unasked);
        }
        catch (NetworkInformationException)
        {
            // A sandbox may forbid to watch the network. What was found first holds then.
        }
    }

    /// <summary>The language the player has set for the whole machine. Tests put their own in its place.</summary>
    public static SystemLanguage Language
    {
        get => _language ??= Languages.FindOfSystem();
        set => _language = value;
    }

    /// <summary>The language in two letters.</summary>
    public static string LanguageCode => Languages.CodeOf(Language);

    /// <summary>32 digits that stay the same on one machine, even when the data folder is deleted. They tell nothing of the machine or its owner.</summary>
    public static string DeviceId
    {
        get
        {
            if (_device.Folder != AppPaths.Data) _device = (AppPaths.Data, FindDeviceId(MachineId.Find(), AppPaths.Data));
            return _device.Id;
        }
    }

    /// <summary>Asked of the system once, and again after each change of the network. Tests put their own in its place.</summary>
    public static Reachability Reachability
    {
        get
        {
            int known = Volatile.Read(ref _reachability);
            if (known == Unasked) Volatile.Write(ref _reachability, known = (int)FindReachability());
            return (Reachability)known;
        }
        set => Volatile.Write(ref _reachability, (int)value);
    }

    /// <summary>False when the address lies on another machine and there is no network.</summary>
    public static bool MayReach(string address) =>
        Reachability != Reachability.None || Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) && uri.IsLoopback;

    /// <summary>A machine without an id of its own gets a random one, which lasts as long as the folder.</summary>
    internal static string FindDeviceId(Guid? machine, string folder) =>
        machine is { } id
            ? Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"Tillory on {id}")))[..32]
            : ReadOrMakeId(Path.Combine(folder, "device.id"));

    private static Reachability FindReachability()
    {
        try
        {
            NetworkInterfaceType[] types = [.. NetworkInterface.GetAllNetworkInterfaces()
                .Where(card => card.OperationalStatus == OperationalStatus.Up)
                .Select(card => card.NetworkInterfaceType)
                .Where(type => type is not (NetworkInterfaceType.Loopback or NetworkInterfaceType.Tunnel))];
            if (types.Length == 0) return Reachability.None;
            return types.All(type => type is NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2) ? Reachability.Mobile : Reachability.LocalNetwork;
        }
        catch (NetworkInformationException)
        {
            return Reachability.LocalNetwork;   // forbidden to look: whoever tries finds out
        }
    }

    private static string ReadOrMakeId(string path)
    {
        try
        {
            if (File.Exists(path) && File.ReadAllText(path) is { Length: 32 } kept) return kept;
            string made = Guid.NewGuid().ToString("N");
            File.WriteAllText(path, made);
            return made;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineConsole.WriteError($"{path}: {exception.Message}");
            return Guid.NewGuid().ToString("N");
        }
    }
}
