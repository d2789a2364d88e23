namespace Tillory.Core.State;

public sealed class GameStateLoadException : WrapperException
{
    public GameStateLoadException(string fileName, Exception? cause) : base($"Failed to load state: '{fileName}'.", cause) { }

    public GameStateLoadException(string path, string previousSaveResult, Exception? cause)
        : base($"Failed to load state from '{path}', previousSaveResult: '{previousSaveResult}'", cause) { }
}
