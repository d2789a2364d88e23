namespace Tillory.Service;

/// <summary>Plays the opening comic in a scene of its own above the others.</summary>
public static class ComicsService
{
    private const string ComicsSceneName = "Comics";

    static ComicsService() => World.Cleared += static () => IsComicsActive = false;

    public static bool IsComicsActive { get; private set; }

    /// <summary>Ends when the comic is over, and never fails: the game goes on without it.</summary>
    public static async Task ShowComics(Func<bool>? canStartCheck = null)
    {
        if (IsComicsActive)
        {
            Log.TraceError(FarmLogTag.Comics, "Comics is already active");
            return;
        }
        IsComicsActive = true;
        try
        {
            Scene scene = await Scenes.Load(ComicsSceneName, SceneMode.Additive);
            await Play(canStartCheck);
            Scenes.Unload(scene);
        }
        catch (Exception exception)
        {
            Log.TraceException(exception);
        }
        finally
        {
            IsComicsActive = false;
        }
    }

    private static async Task Play(Func<bool>? canStartCheck)
    {
        try
        {
            await Frames.Next();
            if (Scenes.Find<ComicsManager>() is { } player) await player.ShowComics(canStartCheck);
            else Log.TraceError(FarmLogTag.Comics, "Can't find ComicsManager");
        }
        catch (OperationCanceledException)
        {
            // The player has seen enough.
        }
        catch (Exception exception)
        {
            Log.TraceException(exception);
        }
    }
}
