/*
 * Draws one participant of a dialog step. DialogManager picks the place by Position and calls
 * Setup for each character of a step; Setup sets the whole look anew, so nothing is left over from
 * the step before.
 */
namespace Tillory.Tutorial.Dialogs;

/// <summary>The place of somebody who takes part in a dialog. Whoever listens stands back.</summary>
public sealed class DialogCharController : GameComponent
{
    private const float ListeningScale = .9f;

    private static readonly Color Listening = new(.5f, .5f, .5f);

    public required DialogCharPos Position { get; init; }
    public required Image CharImage { get; init; }
    public required Node CharNameRoot { get; init; }
    public required LocaleTextDynamic CharNameText { get; init; }

    /// <summary>The bubble's tail points from here to whoever speaks.</summary>
    public required Node ArrowPosition { get; init; }

    public void Setup(DialogStepCharInfo character, DialogCharacterSpriteSetup? portraits)
    {
        // Only logged: the name, scale and colour are still set, with no picture.
        if (portraits == null) Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "There are no portraits of '{0}'", character.Name);
        CharImage.Sprite = portraits?.GetSprite(character.Emotion);
        // Must follow the sprite, since the size is taken from it.
        CharImage.SetNativeSize();
        CharImage.Node.LocalScale = new System.Numerics.Vector2(character.IsActive ? 1 : ListeningScale);
        CharImage.Color = character.IsActive ? Color.White : Listening;
        CharNameRoot.Active = character.IsActive;
        CharNameText.SetText("Dialog.CharacterNames." + character.Name);
    }
}
