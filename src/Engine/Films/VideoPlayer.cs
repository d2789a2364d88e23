using System.Numerics;

namespace Tillory.Engine;

/// <summary>
/// Shows a film in its rectangle: a play of the game's own, or a file. Its clock is the frame's unscaled time, so a paused game does not hold it.
/// First it prepares, which takes a moment; then it plays, and can be halted and played on.
/// </summary>
public sealed class VideoPlayer : Component, IAnimate
{
    private const float FadeOut = .4f;

    private SoundSource? _sounds;
    private IFootage? _film;
    private VideoClip? _clip;
    private string _url = "";
    private int _openings;
    private bool _isOver;
    private double _begun, _before;

    /// <summary>The film is there, and its first picture can be seen.</summary>
    public event Action<VideoPlayer>? PrepareCompleted;

    /// <summary>The film is over. Its last picture stays until it gets another one, or none.</summary>
    public event Action<VideoPlayer>? EndReached;

    /// <summary>The film cannot be shown, or not any further, and why. Nothing more comes of it.</summary>
    public event Action<VideoPlayer, string>? ErrorReceived;

    /// <summary>A play of the game's own. Setting it, also to none, lets the film before go.</summary>
    public VideoClip? Clip { get => _clip; set => Choose(value, ""); }

    /// <summary>A film file: its path, or an address that begins with "file:". Setting it, also to nothing, lets the film before go.</summary>
    public string Url { get => _url; set => Choose(null, value); }

    public bool IsPrepared => _film != null;

    public bool IsPlaying { get; private set; }

    /// <summary>Between <see cref="Pause"/> and <see cref="Play"/>.</summary>
    public bool IsPaused { get; private set; }

    /// <summary>In seconds. 0 until it is prepared.</summary>
    public float Length => _film?.Length ?? 0;

    /// <summary>The second that is seen.</summary>
    public float Position => (float)Math.Min(Length, IsPlaying ? _before + Time.UnscaledNow - _begun : _before);

    /// <summary>The number of the picture that is seen, from 0.</summary>
    public int Frame => _film?.Frame ?? 0;

    /// <summary>From 0 to 1, below what <see cref="MixerGroup.Film"/> allows.</summary>
    public float Volume
    {
        get;
        set
        {
            field = value;
            AdjustVolume();
        }
    } = 1;

    public bool IsMuted
    {
        get;
        set
        {
            field = value;
            AdjustVolume();
        }
    }

    /// <summary>Starts to load the film from its beginning; an event tells how it went. It stands still until <see cref="Play"/>.</summary>
    public void Prepare()
    {
        Close();
        _ = Open(_openings);
    }

    /// <summary>Goes on where it stands.</summary>
    public void Play()
    {
        IsPaused = false;
        if (_film == null || IsPlaying || _isOver) return;
        IsPlaying = true;
        _begun = Time.UnscaledNow;
        if (_before == 0) _film.Begin(_sounds!);
        _sounds!.Resume();
    }

    public void Pause()
    {
        Halt();
        IsPaused = true;
        _sounds?.Pause();
    }

    /// <summary>Ends the film. Its last picture stays.</summary>
    public void Stop()
    {
        Halt();
        IsPaused = false;
        _isOver = true;
        _sounds?.Stop(FadeOut);
    }

    public void Animate()
    {
        if (!IsPlaying) return;
        if (!Show(Position) || Position < Length) return;
        Stop();
        EndReached?.Invoke(this);
    }

    protected internal override void OnCreated()
    {
        _sounds = Node.Add(new SoundSource { Group = MixerGroup.Film, IgnoresPause = true });
        AdjustVolume();
    }

    protected internal override void OnDisabled() => Close();

    /// <summary>An object that fills that of a player. Taps go through it.</summary>
    internal static Node AddScreen(Node player)
    {
        var screen = new Node("Screen", player);
        UiRect rect = screen.AddRect();
        (rect.AnchorMin, rect.AnchorMax) = (Vector2.Zero, Vector2.One);
        screen.Add<CanvasGroup>().TakesTaps = false;
        return screen;
    }

    internal override void Join(Node node)
    {
        base.Join(node);
        node.AddRect();
    }

    private void Choose(VideoClip? clip, string url)
    {
        Close();
        (_clip, _url) = (clip, url);
    }

    private async Promise Open(int opening)
    {
        await Frames.Next();   // or who asks for a film would be told before he listens
        if (opening != _openings) return;
        IFootage? film = null;
        string fault = "";
        try
        {
            film = await (_clip != null ? StagedFilm.Open(_clip, Node) : FiledFilm.Open(PathOf(_url), Node));
        }
        catch (Exception error)
        {
            // Whatever it is, somebody waits for an answer.
            fault = error.Message;
        }
        if (opening != _openings)
        {
            film?.Dispose();
            return;
        }
        _film = film;
        if (film == null) ErrorReceived?.Invoke(this, fault);
        else if (Show(0)) PrepareCompleted?.Invoke(this);
    }

    private static string PathOf(string url) =>
        url.Length == 0 ? throw new InvalidDataException("There is no film to show.")
        : !Uri.TryCreate(url, UriKind.Absolute, out Uri? address) || address.IsFile ? address?.LocalPath ?? url
        : throw new InvalidDataException("Films are shown from files only: download it first.");

    /// <summary>False when the film broke at this second.</summary>
    private bool Show(float second)
    {
        try
        {
            _film!.Show(second);
            return true;
        }
        catch (InvalidDataException error)
        {
            Close();
            ErrorReceived?.Invoke(this, error.Message);
            return false;
        }
    }

    private void Halt()
    {
        _before = Position;
        IsPlaying = false;
    }

    private void Close()
    {
        _openings++;
        _film?.Dispose();
        _film = null;
        IsPlaying = IsPaused = _isOver = false;
        _before = 0;
        _sounds?.Stop();
    }

    private void AdjustVolume()
    {
        if (_sounds != null) _sounds.Volume = IsMuted ? 0 : Volume;
    }
}
