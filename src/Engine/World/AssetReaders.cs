using System.Runtime.CompilerServices;
using System.Text;

namespace Tillory.Engine;

/// <summary>Everything that can be an asset, and how it is read. A new kind is one more line in the table.</summary>
internal static class AssetReaders
{
    /// <summary>Textures of so many pixels are shown in half their size until they are all there.</summary>
    private const int LargeTexture = 512 * 512;

    private static readonly Dictionary<AssetKind, AssetReader> All = new()
    {
        [AssetKind.Text] = new(typeof(TextAsset), (bundle, entry) => new TextAsset(ReadText(bundle, entry))),
        [AssetKind.Texture] = new(typeof(Texture), ReadTexture),
        [AssetKind.Sprite] = new(typeof(Sprite), (bundle, entry) => Sprite.Read(bundle.Open(entry), bundle.Load<Texture>)),
        [AssetKind.Figure] = new(typeof(FigureData), (bundle, entry) => FigureData.Read(bundle.Open(entry), bundle.Load<Sprite>)),
        [AssetKind.Font] = new(typeof(Font), (bundle, entry) => Font.Read(bundle.Open(entry), bundle.Load<Asset>)),
        [AssetKind.BundleTable] = new(typeof(BundleTable), (bundle, entry) => BundleTable.Read(bundle.Open(entry))),
        [AssetKind.Sound] = new(typeof(SoundClip), ReadSound),
        [AssetKind.Template] = new(typeof(Template), (bundle, entry) => new Template(ReadText(bundle, entry)), typeof(Component)),
        [AssetKind.Scene] = new(typeof(SceneTemplate), (bundle, entry) => new SceneTemplate(ReadText(bundle, entry))),
        [AssetKind.Record] = new(typeof(Record), (bundle, entry) => Record.Read($"{bundle.Name}/{entry.Name}", ReadText(bundle, entry))),
    };

#pragma warning disable CA2255 // Bundles are also read where there is no world: whoever loads the engine can read them all.
    [ModuleInitializer]
#pragma warning restore CA2255
    internal static void Register() => AssetReader.All = All;

    private static string ReadText(Bundle bundle, BundleEntry entry) => Encoding.UTF8.GetString(bundle.Read(entry));

    private static Texture ReadTexture(Bundle bundle, BundleEntry entry)
    {
        (int width, int height) = PackedPixels.ReadSize(bundle.ReadStart(entry, PackedPixels.StartLength));
        return new Texture(width, height, () => PackedPixels.Unpack(bundle.OpenLarge(entry)),
            width * height > LargeTexture ? () => PackedPixels.Unpack(bundle.OpenLarge(entry), 1) : null);
    }

    private static SoundClip ReadSound(Bundle bundle, BundleEntry entry)
    {
        var clip = new SoundClip(PackedSound.ReadHead(bundle.ReadStart(entry, PackedSound.HeadLength)), () => bundle.Read(entry));
        Audio.Device?.Prepare(clip);
        return clip;
    }
}
