using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text;
using Microsoft.Win32.SafeHandles;

namespace Tillory.Engine.Tests;

public sealed class BundleTests : WorldTest
{
    private readonly string _folder = Directory.CreateTempSubdirectory("tillory").FullName;

    public BundleTests() => Assets.Open(_folder);

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(_folder, true);
    }

    [Fact]
    public void Assets_are_found_by_address_kind_and_without_regard_to_capitals()
    {
        var page = new Texture(1, 1) { Name = "page 0" };
        var sprite = new Sprite(page, new Rect(0, 0, 1, 1)) { Name = "panel", Size = new Vector2(5, 6), Area = new Rect(1, 2, 3, 4), Pivot = Vector2.One };
        Write("ui", ["sounds"], (AssetKind.Texture, "page 0", PackedPixels.Pack(1, 1, [[1, 2, 3, 4]])),
            (AssetKind.Text, "Panel", "hello"u8.ToArray()), (AssetKind.Sprite, "panel", Bytes(sprite.Write)));
        Write("sounds", ["ui"]);

        Assets.LoadBundle("ui");

        Assert.Equal(["ui", "sounds"], Assets.LoadedBundles.Select(bundle => bundle.Name));
        Assert.Equal("hello", Assets.Find<TextAsset>("UI/panel")!.Text);
        Sprite found = Assets.Find<Sprite>("ui/PANEL")!;
        Assert.Equal((sprite.Size, sprite.Area, sprite.Pivot, "ui/panel"), (found.Size, found.Area, found.Pivot, found.Address));
        Assert.Same(found, Assets.Loaded("ui")!.Load<Sprite>("panel"));
        using PixelLevels levels = found.Texture.ReadPixels()!;
        Assert.Equal([1, 2, 3, 4], levels[0].ToArray());
        Assert.Equal(["page 0", "Panel", "panel"], Assets.Loaded("ui")!.LoadAll<Asset>().Select(asset => asset.Name));
    }

    [Fact]
    public void What_is_missing_or_damaged_is_reported_once_and_is_null()
    {
        Write("ui", [], (AssetKind.Sprite, "cut", [1, 2]));
        File.WriteAllText(Path.Combine(_folder, "broken.bundle"), "no bundle at all, but long enough");
        Assets.LoadBundle("ui");

        for (int i = 0; i < 2; i++)
        {
            Assert.Null(Assets.LoadBundle("broken"));
            Assert.Null(Assets.LoadBundle("nowhere"));
            Assert.Null(Assets.Find<Sprite>("ui/none"));
            Assert.Null(Assets.Find<Sprite>("other/none"));
            Assert.Null(Assets.Loaded("ui")!.Load<Sprite>("cut"));
            Assert.Null(Assets.Resource<TextAsset>("Configs/None"));
        }
        Assert.Equal(5, TakeErrors().Count);
    }

    [Fact]
    public void Unloading_destroys_the_assets_or_keeps_them_usable()
    {
        string a = Write("a", [], (AssetKind.Texture, "kept", PackedPixels.Pack(1, 1, [[1, 2, 3, 4]])));
        string b = Write("b", [], (AssetKind.Texture, "gone", PackedPixels.Pack(1, 1, [[1, 2, 3, 4]])));
        Texture kept = Assets.LoadFile(a)!.Load<Texture>("kept")!, gone = Assets.LoadFile(b)!.Load<Texture>("gone")!;

        Assets.Loaded("a")!.Unload(keepLoaded: true);
        Assets.Loaded("b")!.Unload(keepLoaded: false);

        Assert.Empty(Assets.LoadedBundles);
        Assert.Equal((true, false), (kept.IsAlive(), gone.IsAlive()));
        Assert.Equal((1, null), (kept.ReadPixels()?.Count, gone.ReadPixels()?.Count));
        Assert.Same(kept, Assets.LoadFile(a)!.Load<Texture>("kept"));
    }

    [Fact]
    public void Nobody_waits_for_a_picture_that_cannot_be_read()
    {
        var broken = new Texture(1, 1, static () => throw new IOException("The disk is gone."));
        var screen = new Node("Screen");
        screen.Add(new Image { Sprite = new Sprite(broken, new Rect(0, 0, 1, 1)) { Size = Vector2.One, Area = new Rect(0, 0, 1, 1), Pivot = Vector2.Zero } });
        Assert.Null(broken.ReadPixels());
        Assert.Single(TakeErrors());
        Assert.True(new PictureSet(screen).Prepare().IsCompletedSuccessfully);
    }

    /// <summary>A film needs foods, which the kitchen has loaded and lets go of when its level ends.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_uses_a_bundle_keeps_all_that_it_needs(bool waits)
    {
        Write("films", ["plates"]);
        Write("plates", ["foods"]);
        Bundle foods = Assets.LoadFile(Write("foods", [], (AssetKind.Text, "plate", [])))!;
        Promise<Bundle?> films = waits ? Assets.LoadBundleAsync("films") : Promise.Resolved(Assets.LoadBundle("films"));
        for (; films.IsPending; Step()) Background.Settle();
        foods.Unload(keepLoaded: true);
        Assert.NotNull(Assets.Find<TextAsset>("foods/plate"));
    }

    [Fact]
    public void What_was_built_anew_is_there_for_the_next_who_asks()
    {
        Write("ui", [], (AssetKind.Texture, "panel", PackedPixels.Pack(1, 1, [[1, 2, 3, 4]])));
        Write("windows", ["ui"], (AssetKind.Text, "users", []));
        Bundle ui = Assets.LoadBundle("ui")!, windows = Assets.LoadBundle("windows")!;
        Texture old = ui.Load<Texture>("panel")!;
        TextAsset user = windows.Load<TextAsset>("users")!;

        Assets.Renew();
        Assert.Same(user, windows.Load<TextAsset>("users"));

        Write("ui", [], (AssetKind.Text, "first", []), (AssetKind.Texture, "panel", PackedPixels.Pack(1, 1, [[5, 6, 7, 8]])));
        Assets.Renew();

        Texture renewed = Assets.Find<Texture>("ui/panel")!;
        Assert.Same(renewed, ui.Load<Texture>("panel"));
        Assert.NotSame(user, windows.Load<TextAsset>("users"));
        using PixelLevels pixels = renewed.ReadPixels()!, before = old.ReadPixels()!;
        Assert.Equal([5, 6, 7, 8], pixels[0].ToArray());
        Assert.Equal([1, 2, 3, 4], before[0].ToArray());
    }

    [Fact]
    public void Only_assets_that_nobody_uses_are_freed()
    {
        Write("a", [], (AssetKind.Text, "used", []), (AssetKind.Text, "unused", []));
        Bundle bundle = Assets.LoadBundle("a")!;
        TextAsset used = bundle.Load<TextAsset>("used")!;
        WeakReference unused = LoadAndForget(bundle, "unused");

        Assets.UnloadUnused();

        Assert.False(unused.IsAlive);
        Assert.Same(used, bundle.Load<TextAsset>("used"));
        Assert.NotNull(bundle.Load<TextAsset>("unused"));
    }

    [Fact]
    public void The_hash_tells_a_damaged_file_from_an_intact_one()
    {
        string path = Write("a", [], (AssetKind.Text, "text", "hello"u8.ToArray()));
        Assert.True(BundleFile.IsIntact(path));

        byte[] bytes = File.ReadAllBytes(path);
        bytes[^1]++;
        File.WriteAllBytes(path, bytes);
        Assert.False(BundleFile.IsIntact(path));
        File.WriteAllBytes(path, bytes[..30]);
        Assert.Throws<InvalidDataException>(() => BundleFile.Open(path));
    }

    [Fact]
    public void No_wrong_bit_on_the_disk_ends_the_game()
    {
        byte[] dot = [1, 2, 3, 4];
        var shape = new SoundShape(44100, 1, 40, 0);
        string path = Write("all", [], (AssetKind.Texture, "page", PackedPixels.Pack(2, 2, [[.. dot, .. dot, .. dot, .. dot], dot])),
            (AssetKind.Sound, "click", PackedSound.Pack(shape, new short[shape.Samples])));
        byte[] whole = File.ReadAllBytes(path);
        var mix = new SoundMix();
        SoundSource player = new Node("Player").Add<SoundSource>();
        float[] heard = new float[1000];
        for (int bit = 0; bit < whole.Length * 8; bit++)
        {
            byte[] damaged = [.. whole];
            damaged[bit / 8] ^= (byte)(1 << bit % 8);
            using (SafeFileHandle file = File.OpenHandle(path, access: FileAccess.Write)) RandomAccess.Write(file, damaged, 0);
            if (Assets.LoadFile(path) is not { } bundle) continue;
            foreach (Texture texture in bundle.LoadAll<Texture>())
            {
                texture.ReadPixels()?.Dispose();
                texture.ReadHalfSize()?.Dispose();
            }
            Audio.Device = mix;
            foreach (SoundClip clip in bundle.LoadAll<SoundClip>()) player.Play(clip, loop: true);
            while (mix.IsLoading) Thread.Yield();
            mix.Read(heard);
            bundle.Unload(keepLoaded: false);
        }
        Assert.NotEmpty(TakeErrors());
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference LoadAndForget(Bundle bundle, string name) => new(bundle.Load<TextAsset>(name));

    private string Write(string bundle, string[] dependencies, params (AssetKind, string, byte[])[] assets)
    {
        string path = Path.Combine(_folder, bundle + ".bundle");
        BundleFile.Write(path + ".new", bundle, dependencies, assets);
        File.Move(path + ".new", path, overwrite: true);
        return path;
    }

    private static byte[] Bytes(Action<BinaryWriter> write)
    {
        var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes, Encoding.UTF8);
        write(writer);
        return bytes.ToArray();
    }
}
