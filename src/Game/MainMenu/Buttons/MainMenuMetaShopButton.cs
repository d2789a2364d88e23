namespace Tillory.MainMenu;

/// <summary>Leads to all that can be built in the town, and tells how much of it is new. The player has it once the town has a shop.</summary>
public sealed class MainMenuMetaShopButton : BaseGameComponent<MainMenuStarter>
{
    public required Button Button { get; init; }
    public required Node UnlockAmountTextRoot { get; init; }
    public required Label UnlockAmountText { get; init; }

    protected override void InitInternal(MainMenuStarter starter)
    {
        MetaController town = GameState.Instance.MetaController;
        Node.Active = starter.Town != null && town.IsShopUnlocked;
        if (!Node.Active) return;
        Button.Clicked += starter.WindowsHelper.TryShowMetaShopWindow;
        Listen(town.OnMetaObjectUnlockChanged, _ => UpdateUnlockAmountText(town));
        UpdateUnlockAmountText(town);
    }

    private void UpdateUnlockAmountText(MetaController town)
    {
        int count = town.GetAllObjectInfos().Count(info => town.IsObjectUnlocked(info) && !town.IsObjectUnlockShown(info));
        UnlockAmountTextRoot.Active = count > 0;
        UnlockAmountText.Text = $"{count}";
    }
}
