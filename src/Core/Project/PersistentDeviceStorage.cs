/*
 * Passes each call on to DeviceStore.Main, which is asked for anew every time, so nothing is
 * cached here. Texts and floats go through as they are, while bools travel as integers.
 */
namespace QN.Utils;

/// <summary>Writes through to the store of this device.</summary>
public sealed class PersistentDeviceStorage : IDeviceStorage
{
    public string GetString(string key, string defaultValue = "") => DeviceStore.Main.GetText(key, defaultValue);

    public void SetString(string key, string value) => DeviceStore.Main.SetText(key, value);

    /// <summary>
    /// The default is turned into 1 or 0 to match what SetBool writes. Any stored number but 0
    /// reads as true.
    /// </summary>
    public bool GetBool(string key, bool defaultValue = false) => DeviceStore.Main.GetInt(key, defaultValue ? 1 : 0) != 0;

    public void SetBool(string key, bool value) => DeviceStore.Main.SetInt(key, value ? 1 : 0);

    public float GetFloat(string key, float defaultValue = 0) => DeviceStore.Main.GetFloat(key, defaultValue);

    public void SetFloat(string key, float value) => DeviceStore.Main.SetFloat(key, value);

    public bool HasKey(string key) => DeviceStore.Main.Has(key);

    public void DeleteKey(string key) => DeviceStore.Main.Delete(key);

    public void DeleteAll() => DeviceStore.Main.DeleteAll();
}
