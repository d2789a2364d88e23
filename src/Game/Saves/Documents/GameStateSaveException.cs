namespace Tillory.Core.State;

public sealed class GameStateSaveException(string fileName, Exception? cause) : WrapperException($"Failed to save state: '{fileName}'.", cause);
