/*
 * Checks how enum members become text and are found again, and what is logged when no member fits.
 * The constructor registers a project that gives one enum member another text, and Dispose
 * registers the usual test project again, because that registration is static and would otherwise
 * reach later tests. Both reset the log utility after registering.
 */
namespace Tillory.Tests.Enums;

public sealed class EnumFactoryTests : IDisposable
{
    private readonly LogWatch _log = new();

    public EnumFactoryTests()
    {
        ProjectContextResolver.Register<OldGame>();
        LogUtility.Reset();
    }

    private enum Dish
    {
        None,
        /// <summary>
        /// The values run against the order of declaration, so a list sorted by value would put
        /// Pancake before Soup and fail the order test.
        /// </summary>
        Soup = 7,
        Pancake = 1,
    }

    private enum Device
    {
        Stove,
        Oven,
    }

    /// <summary>
    /// Letter case is ignored and a number in text form is accepted. The last three rows, among
    /// them a number too large for an int, fall back to the given Pancake and not to the zero
    /// member None.
    /// </summary>
    [Theory]
    [InlineData("Soup", Dish.Soup, true)]
    [InlineData("pancake", Dish.Pancake, true)]
    [InlineData("7", Dish.Soup, true)]
    [InlineData("Stew", Dish.Pancake, false)]
    [InlineData("99999999999", Dish.Pancake, false)]
    [InlineData(null, Dish.Pancake, false)]
    public void Members_are_found_by_text_and_the_rest_is_logged(string? text, object expected, bool found)
    {
        Assert.Equal(found, DishFactory.TryParse(text, out Dish value, Dish.Pancake, silent: true));
        // Has to stand before the call of Parse, which logs the same failure that the silent call
        // keeps quiet.
        Assert.Empty(_log.Records);
        Assert.Equal(expected, value);

        Assert.Equal(expected, DishFactory.Parse(text, Dish.Pancake));
        Assert.Equal(found ? [] : [$"Failed to convert '{text}' to Dish"], _log.Exceptions.Select(exception => exception.Message));
    }

    [Fact]
    public void Members_come_as_they_are_declared() => Assert.Equal([Dish.None, Dish.Soup, Dish.Pancake], DishFactory.GetValues());

    [Fact]
    public void A_number_without_a_member_is_its_own_text() =>
        Assert.Equal(["Soup", "5"], [Dish.Soup.ConvertToString(), ((Dish)5).ConvertToString()]);

    [Fact]
    public void Texts_of_an_older_game_are_written_and_read_beside_the_names()
    {
        Assert.Equal(["fire", "Oven"], BaseEnumFactory<Device>.GetNames());
        Assert.Equal("fire", Device.Stove.ConvertToString());
        Assert.Equal([Device.Stove, Device.Stove], [BaseEnumFactory<Device>.Parse("fire"), BaseEnumFactory<Device>.Parse("Stove")]);
        Assert.Equal(2, _log.Records.Count);
    }

    public void Dispose()
    {
        _log.Dispose();
        ProjectContextResolver.Register<TestProject>();
        LogUtility.Reset();
    }

    private abstract class DishFactory : BaseEnumFactory<Dish>;

    private sealed class OldGame : IProjectContext
    {
        public static VersionInfo Version => TestProject.Version;
        public static Type? LogTags => null;
        public static IExtendedLogger? Logger => null;
        public static IDeviceStorage DeviceStorage => TestProject.DeviceStorage;

        public static EnumSettings EnumSettings { get; } = new()
        {
            LegacyEnums = new Dictionary<Type, IReadOnlyDictionary<string, string>>
            {
                [typeof(Device)] = new Dictionary<string, string> { ["Stove"] = "fire" },
            },
        };
    }
}
