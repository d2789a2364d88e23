using System.Net.NetworkInformation;

namespace Tillory.Engine;

/// <summary>What the program may know of the machine it runs on.</summary>
public static class SystemInfo
{
    private const int Unasked = -1;
    private static int _reachability = Unasked;
    private static (string Folder, string Id) _device;
    private static SystemLanguage? _language;

    static SystemInfo() => NetworkChange.NetworkAddressChanged += static (_, _) => Volatile.Write(ref _reachability, Unasked);

    /// <summary>The language the player has set for the whole machine.</summary>
    public static SystemLanguage Language => _language ??= Languages.FindOfSystem();

    /// <summary>A random text that stays the same for as long as the data folder does. It tells nothing of the machine or its owner.</summary>
    public static string DeviceId
    {
        get
        {
            if (_device.Folder != AppPaths.Data) _device = (AppPaths.Data, ReadOrMakeId(Path.Combine(AppPaths.Data, "device.id")));
            return _device.Id;
        }
    }

    /// <summary>Asked of the system once, and again after each change of the network.</summary>
    public static Reachability Reachability
    {
        get
        {
            int known = Volatile.Read(ref _reachability);
            if (known == Unasked) Volatile.Write(ref _reachability, known = (int)FindReachability());
            return (Reachability)known;
        }
    }

    /// <summary>False when the address lies on another machine and there is no network.</summary>
    public static bool MayReach(string address) => Reachability != Reachability.None || Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) && uri.IsLoopback;

    private static Reachability FindReachability()
    {
        NetworkInterfaceType[] types = [.. NetworkInterface.GetAllNetworkInterfaces()
            .Where(card => card.OperationalStatus == OperationalStatus.Up)
            .Select(card => card.NetworkInterfaceType)
            .Where(type => type is not (NetworkInterfaceType.Loopback or NetworkInterfaceType.Tunnel))];
        if (types.Length == 0) return Reachability.None;
        return types.All(type => type is NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2) ? Reachability.Mobile : Reachability.LocalNetwork;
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
