using System.Numerics;

namespace Tillory.Engine;

/// <summary>A play of the game's own, with its pictures loaded, on a stage below the player's object.</summary>
internal sealed class StagedFilm : IFootage
{
    // It looks new in every frame of the game. This is how others count its pictures.
    private const float Rate = 30;

    private readonly Node _stage;
    private readonly Film _film;

    private StagedFilm(Template play, Node player)
    {
        _stage = VideoPlayer.AddScreen(player);
        _stage.Add<Mask>();
        _film = play.Create<Film>(_stage)!;
    }

    public float Length => _film.Length;

    public int Frame { get; private set; }

    /// <exception cref="InvalidDataException">There is no such play.</exception>
    public static async Promise<IFootage> Open(VideoClip clip, Node player)
    {
        Bundle? plays = await Assets.LoadBundleAsync(Film.Bundle);
        if (plays?.Load<Template>(clip.Play) is not { } play || plays.Load<Film>(clip.Play) == null)
            throw new InvalidDataException($"There is no play \"{Film.Bundle}/{clip.Play}\".");
        await new PictureSet(play.Model).Prepare();
        return new StagedFilm(play, player);
    }

    public void Begin(SoundSource sounds) => _film.Begin(sounds);

    public void Show(float second)
    {
        // It fills every window as the game itself does: wide ones see more of the sides.
        Vector2 room = _stage.Parent!.Rect!.Size;
        _stage.Rect!.Size = Vector2.Min(room, new Vector2(room.Y * Film.WidestWidth, room.X * Film.Height) / new Vector2(Film.Height, Film.NarrowestWidth));
        _film.Node.LocalScale = new Vector2(_stage.Rect.Height / Film.Height);
        _film.Show(second);
        Frame = (int)(second * Rate);
    }

    public void Dispose() => _stage.Destroy();
}
