namespace Tillory.Gallery;

/// <summary>A button for each play that comes with the game. The first one begins by itself.</summary>
public sealed class FilmList : Component, IUpdate
{
    public required VideoPlayer Player { get; set; }
    public required Template Button { get; set; }
    public required Button Halt { get; set; }

    /// <summary>Tells where the film is, or what is wrong with it.</summary>
    public required Label Place { get; set; }

    public void Update()
    {
        if (Player.IsPlaying) Place.Text = $"{Player.Position:0.0} of {Player.Length:0.0} seconds";
    }

    // The farms' names are the game's texts.
    protected override void OnCreated() => TrialGame.Open();

    protected override void OnStarted()
    {
        VideoClip[] clips = [.. Assets.Loaded("resources")!.LoadAll<VideoClip>()];
        foreach (VideoClip clip in clips)
        {
            Node button = Button.Create(Node);
            button.Name = button.GetBelow<Label>()!.Text = clip.Play;
            button.Get<Button>()!.Clicked += () => Show(clip);
        }
        Player.PrepareCompleted += static player => player.Play();
        Player.ErrorReceived += (_, fault) => Place.Text = fault;
        Player.EndReached += _ => Place.Text = "The end";
        Halt.Clicked += () =>
        {
            if (Player.IsPaused) Player.Play();
            else Player.Pause();
        };
        Show(clips[0]);
    }

    private void Show(VideoClip clip)
    {
        Player.Clip = clip;
        Player.Prepare();
    }
}
