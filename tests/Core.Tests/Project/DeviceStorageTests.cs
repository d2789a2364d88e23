/*
 * Checks the key-value storage that keeps settings on a device, at two levels: the IDeviceStorage
 * implementations share one contract test, and DeviceStore is tested with its file. A second
 * DeviceStore on the same path plays the next start of the program, as it can know only what the
 * first one has written.
 */
namespace Tillory.Tests.Project;

public sealed class DeviceStorageTests
{
    public static TheoryData<IDeviceStorage> Storages => [new PersistentDeviceStorage(), new InMemoryStorage()];

    [Theory]
    [MemberData(nameof(Storages))]
    public void A_key_holds_one_value_and_anything_else_reads_as_the_default(IDeviceStorage storage)
    {
        storage.SetString("name", "Tilly");
        storage.SetBool("sound", true);
        storage.SetFloat("volume", 0.5f);
        Assert.Equal(("Tilly", true, 0.5f), (storage.GetString("name"), storage.GetBool("sound"), storage.GetFloat("volume")));
        // A value read as another type gives the caller's default and is not converted: "volume"
        // holds a float, so as a string it reads "none".
        Assert.Equal(("none", true, 2f), (storage.GetString("volume", "none"), storage.GetBool("name", true), storage.GetFloat("no key", 2)));

        // Setting a key with another type replaces the old value, so the string is gone and reads
        // as the empty default.
        storage.SetFloat("name", 1);
        Assert.Equal(("", 1f), (storage.GetString("name"), storage.GetFloat("name")));

        storage.DeleteKey("name");
        Assert.False(storage.HasKey("name"));
        storage.DeleteAll();
        Assert.False(storage.HasKey("sound") || storage.HasKey("volume"));
    }

    [Fact]
    public void Values_outlive_the_program_and_a_cut_file_costs_only_the_last_change()
    {
        using var folder = new TempFolder();
        string path = folder["device.json"];
        var store = new DeviceStore(path);
        store.SetText("name", "Tilly \"the\" farmer\n");
        // Standard JSON has no number for NaN, so this value shows that such floats survive the
        // file too.
        store.SetFloat("volume", float.NaN);
        store.SetInt("level", 7);
        var next = new DeviceStore(path);
        Assert.Equal(("Tilly \"the\" farmer\n", float.NaN, 7), (next.GetText("name"), next.GetFloat("volume"), next.GetInt("level")));

        // Twenty bytes cannot hold the 19 characters of the name together with its key, so the
        // name must come back from another copy. That copy is one change behind: "level", set
        // last, reads 0.
        File.WriteAllBytes(path, File.ReadAllBytes(path)[..20]);
        next = new DeviceStore(path);
        Assert.Equal(("Tilly \"the\" farmer\n", 0), (next.GetText("name"), next.GetInt("level")));

        next.SetInt("level", 8);
        Assert.Equal(8, new DeviceStore(path).GetInt("level"));
    }

    [Fact]
    public void Without_room_for_its_folder_the_program_goes_on_and_keeps_its_settings_later()
    {
        using var folder = new TempFolder();
        // A plain file stands where the parent folder should be, so "full/saves" cannot be created
        // and the first SetBool has nowhere to write. Once the file is gone, the next change
        // writes both values, the earlier one included.
        File.WriteAllText(folder["full"], "");
        string data = AppPaths.Data;
        AppPaths.Data = folder["full/saves"];
        var storage = new PersistentDeviceStorage();
        storage.SetBool("sound", true);
        File.Delete(folder["full"]);
        storage.SetBool("music", true);
        // The data path is static and shared with other tests, so it is put back before the check.
        AppPaths.Data = data;

        var kept = new DeviceStore(folder["full/saves/device.json"]);
        Assert.Equal((1, 1), (kept.GetInt("sound"), kept.GetInt("music")));
    }
}
