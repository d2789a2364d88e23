namespace Tillory.Engine;

public enum KeyAction : byte
{
    Press,

    /// <summary>The key is held and the system types it again: only text fields want to know.</summary>
    Repeat,
    Release,

    /// <summary>A character was typed. One beyond 16 bits comes as two.</summary>
    Text,
}

/// <summary>One thing that the player did on the keyboard.</summary>
public readonly record struct KeyEvent(KeyAction Action, Key Key = Key.None, char Character = '\0');
