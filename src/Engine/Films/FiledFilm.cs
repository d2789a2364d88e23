/*
 * Plays a film file by putting its pictures, one after the other, into a single texture on a
 * screen object below the player. Open reads the file and all its sound in the background, and
 * only then builds the texture and the screen. Begin starts the sound, if there is any, and Show
 * brings up the picture for a given second.
 */
using System.Numerics;

namespace Tillory.Engine;

/// <summary>A film from a file, on a picture below the player's object.</summary>
internal sealed class FiledFilm : IFootage
{
    private readonly FilmFile _file;
    private readonly FilmReader _reader;
    private readonly SoundClip? _sound;
    private readonly Texture _texture;
    private readonly Node _screen;
    private SoundSource? _sounds;

    private FiledFilm(FilmFile file, FilmReader reader, SoundClip? sound, Node player)
    {
        (_file, _reader, _sound) = (file, reader, sound);
        _texture = new Texture(file.Width, file.Height);
        _screen = VideoPlayer.AddScreen(player);
        Image image = _screen.Add<Image>();
        image.KeepAspect = true;
        image.Sprite = new Sprite(_texture, new Rect(0, 0, 1, 1))
        {
            Size = new Vector2(file.Width, file.Height), Area = new Rect(0, 0, file.Width, file.Height), Pivot = Vector2.Zero,
        };
    }

    public float Length => _file.Length;

    public int Frame { get; private set; } = FilmPicture.None;

    /// <exception cref="IOException">There is no such file, or it cannot be read.</exception>
    /// <exception cref="InvalidDataException">It is no film that can be shown.</exception>
    public static async Promise<IFootage> Open(string path, Node player)
    {
        (FilmFile file, FilmReader reader, SoundClip? sound) = await Frames.InBackground(() => Read(path));
        if (sound != null) Audio.Device?.Prepare(sound);
        return new FiledFilm(file, reader, sound, player);
    }

    public void Begin(SoundSource sounds)
    {
        if (_sound == null) return;
        _sounds = sounds;
        sounds.Play(_sound);
    }

    public void Show(float second)
    {
        // Rounds down and stays on the last picture past the end: at 25 pictures a second, second
        // .5 asks for picture 12, or for 9 if there are only ten.
        FilmPicture picture = _reader.At(Math.Min(_file.Pictures - 1, (int)(second * _file.Rate)));
        _sounds?.Align();
        // Compares the number the reader gave back, not the one asked for, so the texture is
        // filled only when the picture really changes.
        if (picture.Number == Frame) return;
        Frame = picture.Number;
        _texture.Replace(picture.Pixels);
    }

    public void Dispose()
    {
        // The screen goes before the texture that its sprite shows.
        _screen.Destroy();
        _texture.Destroy();
        _reader.Dispose();
    }

    private static (FilmFile File, FilmReader Reader, SoundClip? Sound) Read(string path)
    {
        FilmFile file = FilmFile.Open(path);
        // The file is already open here. If reading the sound or making the reader fails, the
        // caller gets nothing it could dispose, so the file is closed before the exception goes
        // on.
        try
        {
            SoundClip? sound = file.Sound.Samples > 0 ? new SoundClip(file.Sound, file.ReadSound()) { Name = Path.GetFileName(path) } : null;
            return (file, new FilmReader(file), sound);
        }
        catch
        {
            file.Dispose();
            throw;
        }
    }
}
