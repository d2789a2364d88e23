namespace Tillory.ContentBuilder.Sound;

/// <summary>A recipe that cannot be played, with the place and the reason.</summary>
public sealed class RecipeError(string file, int line, string message) : Exception(message)
{
    public string File { get; } = file;
    public int Line { get; } = line;
}
