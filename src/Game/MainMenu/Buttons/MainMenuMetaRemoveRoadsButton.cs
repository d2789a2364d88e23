namespace Tillory.MainMenu;

/// <summary>Lets the player clear roads. It comes together with the shop, where roads are.</summary>
public sealed class MainMenuMetaRemoveRoadsButton : BaseGameComponent<MainMenuStarter>
{
    public required Button Button { get; init; }

    protected override void InitInternal(MainMenuStarter starter)
    {
        Node.Active = starter.Town != null && GameState.Instance.MetaController.IsShopUnlocked;
        Button.Clicked += () => starter.Town?.BuildManager.StartRemovingRoads();
    }
}
