namespace Tillory.Common.SpriteSetups;

/// <summary>The portraits of somebody who speaks in dialogs.</summary>
public sealed class DialogCharacterSpriteSetup : Record
{
    public required string CharacterName { get; init; }
    public required List<EmotionSprite> Emotions { get; init; }

    /// <summary>Null, after saying so, when the character has no such emotion.</summary>
    public Sprite? GetSprite(string emotionName)
    {
        Sprite? found = Emotions.Find(emotion => emotion.EmotionName == emotionName)?.Sprite;
        if (found == null) Log.TraceErrorFormat(FarmLogTag.SpriteSetup, this, "No sprite for emotion '{0}' character '{1}'", emotionName, CharacterName);
        return found;
    }

    public sealed class EmotionSprite
    {
        public required string EmotionName { get; init; }
        public Sprite? Sprite { get; init; }
    }
}
