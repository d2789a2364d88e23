namespace Tillory.Core.Controller;

/// <summary>The language of the game and all its texts.</summary>
public sealed class LocaleController(GameState owner) : RecordController<LocaleControllerState>(owner)
{
    public override string Name => "locale";

    /// <summary>The text of a key in the player's language, with the arguments filled in.</summary>
    public string TransFormat(string key, params object?[] arguments) => "---";
}
