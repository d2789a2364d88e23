using System.IO.Compression;
using System.Text;
using Tillory.ContentBuilder.Configs;
using Tillory.Engine;

namespace Tillory.ContentBuilder.Tests.Configs;

public sealed class ConfigStepTests : IDisposable
{
    private readonly TempAssets _files = new();

    public void Dispose() => _files.Dispose();

    [Fact]
    public void Configs_schemas_and_texts_come_with_the_game_and_as_archives_for_servers()
    {
        _files.With("configs/Features/FeaturesConfig.xml", "<root/>").With("configs/Schemas/FeaturesConfig.xsd", "<xs:schema xmlns:xs=\"http://www.w3.org/2001/XMLSchema\"/>")
            .With("texts/English/a.xml", "<root><group name=\"A\"><text name=\"One\" text=\"1\"/></group></root>").With("texts/English/b.xml", "<root><text name=\"B\" text=\"2\"/></root>");
        Assert.Empty(_files.Build(new ConfigStep()).Problems.Lines());
        using (BundleFile built = _files.Open("resources"))
        {
            Assert.Equal(["ConfigSchemas/FeaturesConfig", "Configs/Features/FeaturesConfig", "Configs/Locales/LocaleConfig_English"], built.Entries.Select(entry => entry.Name).Order(StringComparer.Ordinal));
            Assert.Equal("<root><group name=\"A\"><text name=\"One\" text=\"1\" /></group><text name=\"B\" text=\"2\" /></root>",
                Encoding.UTF8.GetString(built.Read(built.Entries.Single(entry => entry.Name.Contains("Locale")))));
        }

        ConfigPacks.Write(_files.Output);
        using ZipArchive locales = ZipFile.OpenRead(Path.Combine(_files.Output, "configs", "locales.zip"));
        Assert.Equal("LocaleConfig_English.xml", Assert.Single(locales.Entries).FullName);
    }

    [Fact]
    public void Everything_that_the_game_would_pass_over_is_reported()
    {
        _files.With("configs/Features/FeatureConfig.xml", "<root/>").With("configs/Feature/FeaturesConfig.xml", "<root/>")
            .With("configs/Main/SoundConfig.xml", "<root>\n<a></b></root>").With("configs/Main/ShopConfig.xml", "<rot/>").With("configs/Main/SalesConfig.xml", "<root>\n  <nothing_like_this/></root>")
            .With("texts/English/a.xml", "<root><text name=\"B\" text=\"1\"/></root>").With("texts/English/b.xml", "<root>\n<text name=\"B\" text=\"2\"/></root>");
        Assert.Collection(_files.Build(new ConfigStep()).Problems.Lines(),
            line => Assert.Equal("assets/configs/Feature/FeaturesConfig.xml: there is no config pack \"Feature\"; did you mean \"Features\"?", line),
            line => Assert.Equal("assets/configs/Features/FeatureConfig.xml: there is no config class \"FeatureConfig\"; did you mean \"FeaturesConfig\"?", line),
            line => Assert.StartsWith("assets/configs/Main/SalesConfig.xml(2): SalesConfig has no element \"nothing_like_this\"", line),
            line => Assert.Equal("assets/configs/Main/ShopConfig.xml(1): a config begins with \"root\", not with \"rot\"", line),
            line => Assert.StartsWith("assets/configs/Main/SoundConfig.xml(2): ", line),
            line => Assert.Equal("assets/texts/English/b.xml(2): there is another text \"B\"", line));
    }
}
