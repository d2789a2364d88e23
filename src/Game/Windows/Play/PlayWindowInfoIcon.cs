namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>A picture for one thing that a level asks for. Pressed, it says what it means.</summary>
public sealed class PlayWindowInfoIcon : WindowPart
{
    public required Image Icon { get; init; }
    public required Button ShowTooltipButton { get; init; }
    public required WindowTooltip Tooltip { get; init; }

    public void Init(LevelTarget target, SharedSpriteSetup sprites, LocaleController locale)
    {
        Tooltip.Init(target, locale);
        Show(sprites.GetLevelTargetFlatSprite(target));
    }

    public void Init(LevelType type, SharedSpriteSetup sprites, LocaleController locale)
    {
        Tooltip.Init(type, locale);
        Show(sprites.GetLevelTypeFlatSprite(type));
    }

    public void Init(LevelLimitType limit, SharedSpriteSetup sprites, LocaleController locale)
    {
        Tooltip.Init(limit, locale);
        Show(sprites.GetLevelLimitFlatSprite(limit));
    }

    public void InitDisabled() => Node.Active = false;

    public void Deinit() => Tooltip.Hide();

    private void Show(Sprite? icon)
    {
        Icon.Sprite = icon;
        Listen(ShowTooltipButton, Tooltip.Show);
        Node.Active = true;
    }
}
