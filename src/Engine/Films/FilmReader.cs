namespace Tillory.Engine;

/// <summary>
/// Reads the pictures of a film file beside the frames, a few ahead. Nobody waits for it: a picture that comes too late is left out, and
/// so are those that would.
/// </summary>
internal sealed class FilmReader : BackgroundWork, IDisposable
{
    private const int Ahead = 3;

    private readonly Lock _lock = new();
    private readonly FilmFile _file;
    private readonly FilmUnpacker _unpacker;
    private readonly FilmPicture[] _pictures;
    private byte[] _stored = [];
    private FilmPicture _shown;
    private int _wanted, _read, _next = 1;
    private bool _isWorking, _isClosed;
    private string? _fault;

    /// <summary>Reads the first picture, which takes a moment.</summary>
    /// <exception cref="InvalidDataException">It is damaged.</exception>
    public FilmReader(FilmFile file)
    {
        _file = file;
        _unpacker = new FilmUnpacker(file.Width, file.Height);
        _pictures = [.. Enumerable.Range(0, Ahead + 1).Select(_ => new FilmPicture(file.Width * file.Height * 4))];
        _shown = _pictures[0];
        Read(_shown, 0);
    }

    /// <summary>The picture to show when that one is due: it, or the last one that is there.</summary>
    /// <exception cref="InvalidDataException">The film is damaged.</exception>
    public FilmPicture At(int number)
    {
        lock (_lock)
        {
            if (_fault != null) throw new InvalidDataException(_fault);
            _wanted = number;
            foreach (FilmPicture picture in _pictures)
                if (picture.Number > _shown.Number && picture.Number <= number) _shown = picture;
            if (!_isWorking && FindFree() != null)
            {
                _isWorking = true;
                Background.Run(this);
            }
            return _shown;
        }
    }

    /// <summary>The file closes when nobody reads it any more.</summary>
    public void Dispose()
    {
        lock (_lock)
        {
            _isClosed = true;
            if (!_isWorking) Close();
        }
    }

    protected override void Work()
    {
        while (Begin() is { } picture)
        {
            try
            {
                Read(picture, _read);
            }
            catch (Exception error)
            {
                lock (_lock) _fault = error.Message;
            }
        }
    }

    /// <summary>The place for the next picture; none when there is nothing to do.</summary>
    private FilmPicture? Begin()
    {
        lock (_lock)
        {
            _next = Math.Max(_next, _wanted + 1);
            if (!_isClosed && _fault == null && FindFree() is { } free)
            {
                _read = _next++;
                free.Number = FilmPicture.None;
                return free;
            }
            _isWorking = false;
            if (_isClosed) Close();
            return null;
        }
    }

    private FilmPicture? FindFree() =>
        _next < _file.Pictures ? Array.Find(_pictures, picture => picture != _shown && picture.Number <= _shown.Number) : null;

    private void Read(FilmPicture picture, int number)
    {
        int length = _file.ReadPicture(number, ref _stored);
        _unpacker.Unpack(_stored, length, picture.Pixels);
        lock (_lock) picture.Number = number;
    }

    private void Close()
    {
        _file.Dispose();
        foreach (FilmPicture picture in _pictures) picture.Dispose();
    }
}
