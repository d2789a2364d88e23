using System.Runtime.CompilerServices;

namespace Tillory.Tests.Bundles;

public sealed class BundlesHolderTests : WorldTest
{
    private readonly SampleContent _content = new(Path.Combine(AppPaths.Data, "sample"));
    private readonly BundlesHolder _holder;

    public BundlesHolderTests() => _holder = new BundlesHolder(autoClear: true);

    [Fact]
    public void A_bundle_stays_as_long_as_anybody_keeps_its_handle_and_its_assets_outlive_it()
    {
        TextAsset text = Hold("kept").LoadAsset<TextAsset>("text")!;
        IBundleWrapper kept = _holder.Find("kept")!;
        Assert.Same(kept, _holder.Find("kept"));
        Assert.Same(kept, _holder.Hold("kept", Assets.Loaded("kept")!));
        HoldAndForget("forgotten");

        Collect();
        Step(1);
        Assert.Equal((true, false), (_holder.Contains("kept"), _holder.Contains("forgotten")));

        _holder.UnloadBundle("kept");
        _holder.UnloadBundle("unknown");
        Assert.Empty(Assets.LoadedBundles);
        Assert.True(text.IsAlive());
    }

    [Fact]
    public void Assets_come_by_name_or_all_of_a_type_with_the_components_of_templates()
    {
        IBundleWrapper wrapper = Hold("mixed", ("a", "<Object><Camera/></Object>"), ("b", "<Object/>"), ("c", "<Object><Camera/></Object>"));
        Promise<IReadOnlyList<Camera>> cameras = wrapper.LoadAllAssetAsync<Camera>();
        Promise<Template> template = wrapper.LoadAssetAsync<Template>("b"), missing = wrapper.LoadAssetAsync<Template>("d");
        Assert.True(template.IsPending);
        Step(frames: 2);

        Assert.Equal((2, "b"), (cameras.Value.Count, template.Value.Name));
        Assert.Null(wrapper.LoadAsset<Template>("d"));
        Assert.Equal("Asset 'd' not found in asset bundle 'mixed'.", Assert.IsType<AssetNotFoundException>(missing.Error).Message);
    }

    private IBundleWrapper Hold(string name, params (string, string)[] templates)
    {
        _content.Add(name, [], "", templates);
        return _holder.Hold(name, Assets.LoadFile(_content.PathOf(name))!);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private void HoldAndForget(string name) => Hold(name);

    private static void Collect()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
    }
}
