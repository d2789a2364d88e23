/*
 * Fills a help row with a booster's icon, title and description; the type's string form, put into
 * two templates of BoostersController, gives the text keys, so both texts must exist under that
 * name.
 */
namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>What a booster is called and what it does.</summary>
public sealed class BoosterHelpRow : GameComponent
{
    public required Image Icon { get; init; }
    public required LocaleTextDynamic Title { get; init; }
    public required LocaleTextDynamic Desc { get; init; }

    public void Init(BoosterType type, SharedSpriteSetup sprites)
    {
        string name = type.ConvertToString();
        Icon.Sprite = sprites.GetBoosterIconSprite(type);
        Title.SetText(string.Format(null, BoostersController.BoosterNameIdTemplate, name));
        Desc.SetText(string.Format(null, BoostersController.BoosterDescIdTemplate, name));
    }
}
