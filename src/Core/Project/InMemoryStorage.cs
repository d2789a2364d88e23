/*
 * Keeps texts, bools and floats together in one dictionary, so a key holds only the value set
 * last, whatever its kind. The setters store without a check; the kind is tested on reading, in
 * Get, which the three typed getters share.
 */
namespace QN.Utils;

/// <summary>Forgets everything with the process: for tests and tools.</summary>
public sealed class InMemoryStorage : IDeviceStorage
{
    private readonly Dictionary<string, object> _values = [];

    public string GetString(string key, string defaultValue = "") => Get(key, defaultValue);

    public void SetString(string key, string value) => _values[key] = value;

    public bool GetBool(string key, bool defaultValue = false) => Get(key, defaultValue);

    public void SetBool(string key, bool value) => _values[key] = value;

    public float GetFloat(string key, float defaultValue = 0) => Get(key, defaultValue);

    public void SetFloat(string key, float value) => _values[key] = value;

    public bool HasKey(string key) => _values.ContainsKey(key);

    public void DeleteKey(string key) => _values.Remove(key);

    public void DeleteAll() => _values.Clear();

    /// <summary>
    /// A missing key yields null and a value of another kind fails the type test, so both end in
    /// the default: after SetBool("a", true), GetFloat("a", 2) returns 2.
    /// </summary>
    private T Get<T>(string key, T defaultValue) => _values.GetValueOrDefault(key) is T value ? value : defaultValue;
}
