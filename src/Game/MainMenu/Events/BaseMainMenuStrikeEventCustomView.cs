namespace Tillory.MainMenu;

/// <summary>What stands in the menu for a road of wins that has no map. It comes from the road's own bundle.</summary>
public abstract class BaseMainMenuStrikeEventCustomView : GameComponent
{
    public string EventId { get; private set; } = "";

    protected MainMenuStarter Menu { get; private set; } = null!;

    public void Init(string eventId, MainMenuStarter menu)
    {
        EventId = eventId;
        Menu = menu;
        InitInternal();
    }

    /// <summary>Done when the player sees it.</summary>
    public abstract Task LookAtIt();

    /// <summary>Shows what the last win has brought.</summary>
    public abstract Task PlayAdvanceAnimation();

    protected abstract void InitInternal();
}
