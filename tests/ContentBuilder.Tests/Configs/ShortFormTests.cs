using System.Text;
using System.Xml.Linq;

namespace Tillory.ContentBuilder.Tests.Configs;

public sealed class ShortFormTests : IDisposable
{
    private readonly TempAssets _files = new();

    public void Dispose() => _files.Dispose();

    [Theory]
    [InlineData("<region id='A'><zone min_coords='-2, 3'/></region>", "<region id='A'><zone><min_coords value='-2, 3'/></zone></region>")]
    [InlineData("<decor price='50 Wood:4 Nails:3'/>",
        "<decor><price soft='50'><collectible type='Wood' amount='4'/><collectible type='Nails' amount='3'/></price></decor>")]
    [InlineData("<decor price=''/>", "<decor><price/></decor>")]
    [InlineData("<decor price='5'><build_limit initial_limit='1' increase='2:7'/></decor>",
        "<decor><price soft='5'/><build_limit initial_limit='1'><increase meta_level='2' limit='7'/></build_limit></decor>")]
    public void Elements_may_be_written_as_attributes(string written, string read)
    {
        string list = written.StartsWith("<region") ? "regions" : "decors";
        _files.With("configs/Meta/MetaConfig.xml", $"<root><{list}>{written}</{list}></root>");
        Assert.Empty(_files.Build(new ConfigStep()).Problems.Lines());
        Assert.Equal(XElement.Parse(read).ToString(), Assert.Single(Built().Elements(list).Elements()).ToString());
    }

    [Fact]
    public void A_level_is_one_line_wherever_it_stands()
    {
        _files.With("configs/Endless/EndlessFarmConfig_Hill.xml",
            "<root><level_block><level>2 guests | 7 | 50 | Points 60 | NoBurn | | Lunch | milk; milk+bread</level></level_block></root>");
        Assert.Empty(_files.Build(new ConfigStep()).Problems.Lines());
        Assert.Equal(["milk", "milk", "bread"], Built().Descendants("food").Select(static food => (string)food.Attribute("name")!));
    }

    [Fact]
    public void Faults_are_told_with_the_line_of_the_short_form()
    {
        _files.With("configs/Meta/MetaConfig.xml", "<root><decors>\n<decor price='50 Wood:4:3'/>\n<decor prize='50'/></decors></root>")
            .With("configs/Endless/EndlessFarmConfig_Hill.xml", "<root><level_block>\n<level>2 guests | 7</level></level_block></root>");
        Assert.Equal([
            "assets/configs/Endless/EndlessFarmConfig_Hill.xml(2): a level has 9 columns, not 3",
            "assets/configs/Meta/MetaConfig.xml(2): \"Wood:4:3\" says more than a \"collectible\" has: type:amount",
            "assets/configs/Meta/MetaConfig.xml(3): MetaDecorInfo has no attribute \"prize\"; did you mean \"price\"?"],
            _files.Build(new ConfigStep()).Problems.Lines());
    }

    private XElement Built()
    {
        using BundleFile built = _files.Open("resources");
        return XElement.Parse(Encoding.UTF8.GetString(built.Read(Assert.Single(built.Entries))));
    }
}
