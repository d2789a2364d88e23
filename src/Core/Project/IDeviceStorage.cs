namespace QN.Utils;

/// <summary>Small settings that outlive the program but do not belong into a save. What is missing or of another kind reads as the default.</summary>
public interface IDeviceStorage
{
    string GetString(string key, string defaultValue = "");
    void SetString(string key, string value);

    bool GetBool(string key, bool defaultValue = false);
    void SetBool(string key, bool value);

    float GetFloat(string key, float defaultValue = 0);
    void SetFloat(string key, float value);

    bool HasKey(string key);
    void DeleteKey(string key);
    void DeleteAll();
}
