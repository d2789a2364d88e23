/*
 * Checks how scenes, bundles and tags are tied together by one config. The constructor embeds that
 * config and starts the game, and most tests then only ask the scene and bundle controllers of
 * that state. One test starts the game again with a downloaded config, to see which of the two
 * configs wins.
 */
namespace Tillory.Tests.Config;

public class BundleAndSceneTests : GameTest
{
    private readonly GameState _state;

    public BundleAndSceneTests()
    {
        // Holds the odd cases on purpose: two bundles with one tag, one without a tag or scenes, a
        // loading scene for Sunny but none for America, and a scene "Kitchen" whose name fits no
        // kind.
        Embed(("Configs/Main/BundleConfig", """
            <root>
              <bundle name="common" tag="embedded"><scene value="Common_Farm"/><scene value="Loading_Farm_Sunny"/></bundle>
              <bundle name="farm_america" tag="farm_America"><scene value="Farm_America"/></bundle>
              <bundle name="farm_sunny" tag="farm_Sunny"><scene value="Farm_Sunny"/><scene value="Kitchen"/></bundle>
              <bundle name="farm_sunny_sounds" tag="farm_Sunny"/>
              <bundle name="loose"/>
            </root>
            """));
        _state = Start();
    }

    /// <summary>
    /// The common scene goes with farms only, and a loading scene is given where the config has one
    /// for that farm. MainMenu gets the type Unknown and is not valid, but asking for it does not
    /// throw.
    /// </summary>
    [Theory]
    [InlineData("Start", SceneType.Start, "", "", "")]
    [InlineData("Farm_America", SceneType.Farm, "farm_america", "", "Common_Farm")]
    [InlineData("Farm_Sunny", SceneType.Farm, "farm_sunny", "Loading_Farm_Sunny", "Common_Farm")]
    [InlineData("Common_Farm", SceneType.Common, "common", "", "")]
    [InlineData("MainMenu", SceneType.Unknown, "", "", "")]   // in no bundle
    public void A_scenes_name_tells_what_belongs_to_it(string name, SceneType type, string bundle, string loading, string common)
    {
        SceneName scene = _state.SceneController.GetScene(name);
        Assert.Equal((type, type != SceneType.Unknown), (scene.Type, scene.IsValid));
        Assert.Equal(
            (bundle, loading, common),
            (_state.SceneController.GetBundleForScene(scene), _state.SceneController.GetLoading(scene).Value ?? "",
                _state.SceneController.GetCommon(scene).Value ?? ""));
    }

    /// <summary>
    /// Only the third config lists MainMenu, so only there is Farm_America found in "new"; with the
    /// other two it stays in the bundle of the embedded config.
    /// </summary>
    [Theory]
    [InlineData("<root/>", "farm_america")]
    [InlineData("<root><bundle name='new' tag='embedded'/></root>", "farm_america")]
    [InlineData("<root><bundle name='new' tag='embedded'><scene value='MainMenu'/><scene value='Farm_America'/></bundle></root>", "new")]
    public void A_servers_config_without_a_menu_gives_way_to_the_games_own(string config, string bundle)
    {
        GameState state = StartWithDownloaded(("BundleConfig.xml", config));
        Assert.Equal(bundle, state.SceneController.GetBundleForScene(state.SceneController.GetScene("Farm_America")));
        Assert.True(state.BundleController.HasBundle(bundle));
    }

    [Fact]
    public void A_scene_of_no_known_kind_is_an_error() =>
        Assert.Equal("Unknown scene: 'Kitchen'", Assert.Throws<InvalidOperationException>(() => _state.SceneController.GetScene("Kitchen")).Message);

    [Fact]
    public void Bundles_are_found_by_their_tag()
    {
        BundleTag sunny = _state.BundleController.GetTagForBundle("farm_sunny");
        Assert.Equal(sunny, _state.BundleController.GetTag("farm_Sunny"));
        Assert.Equal(["farm_sunny", "farm_sunny_sounds"], _state.BundleController.GetBundlesForTag(sunny));
        Assert.Equal(["common"], _state.BundleController.GetEmbeddedBundles());
        // Whatever is not tagged as embedded is remote, even "loose", which has no tag.
        Assert.Equal(["farm_america", "farm_sunny", "farm_sunny_sounds", "loose"], _state.BundleController.GetRemoteBundles());
        // "farm_sunny" is the name of a bundle, while the tag is "farm_Sunny", so letter case
        // matters. An unknown name gives a tag that is not valid instead of an exception.
        Assert.Equal((false, false), (_state.BundleController.GetTag("farm_sunny").IsValid, _state.BundleController.GetTagForBundle("gone").IsValid));
    }
}
