namespace Tillory.Engine.Tests.Device;

public sealed class DeviceIdTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("tillory-device-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_machine_keeps_its_id_without_the_data_folder_and_does_not_tell_its_own()
    {
        // Another result would put every player into other groups.
        Assert.Equal("12df0b1b59b811d7f1962094a9f5557f", SystemInfo.FindDeviceId(Guid.Parse("00112233-4455-6677-8899-aabbccddeeff"), _folder));
        Assert.Empty(Directory.GetFiles(_folder));
    }

    [Fact]
    public void A_machine_without_an_id_gets_one_that_lasts_as_long_as_the_data_folder()
    {
        string id = SystemInfo.FindDeviceId(null, _folder);
        Assert.Equal(id, SystemInfo.FindDeviceId(null, _folder));
        File.Delete(Path.Combine(_folder, "device.id"));
        Assert.NotEqual(id, SystemInfo.FindDeviceId(null, _folder));
    }
}
