/*
 * Shows the balance and opens the shop from two buttons that share one click handler. The number
 * follows BalanceChanged events after Init has given it a start value. Both buttons are off while
 * a window is open or when Init got no way to show a shop.
 */
namespace Tillory.Ui;

/// <summary>The player's money, and the way to the shop.</summary>
public sealed class SoftView : BaseCommonUiComponent
{
    private BalanceController? _balance;
    private Action<bool>? _showShopWindow;

    public required CurrencyBalanceAnimText CurrencyAnimText { get; init; }
    public required Button OpenShopButton { get; init; }

    /// <summary>The whole plate leads to the shop too.</summary>
    public required Button BackgroundOpenShopButton { get; init; }

    /// <summary>
    /// The base class compares exact types, so a window derived from one of these would not lift
    /// the panel.
    /// </summary>
    protected override IReadOnlyList<Type> ShowWindows { get; } = [typeof(FarmUpgradesShopWindow), typeof(ShopWindow), typeof(BuyBoosterWindow)];

    /// <param name="showShopWindow">Null where there is no shop.</param>
    public void Init(Action<bool>? showShopWindow, WindowManager windowManager, BalanceController balance)
    {
        CommonInit(windowManager);
        _showShopWindow = showShopWindow;
        _balance = balance;
        CurrencyAnimText.Init(balance.Soft);
        // Comes after _showShopWindow is set, because the buttons' state depends on it.
        OnAnyWindowShownChanged(windowManager.HasWindows);
        OpenShopButton.Clicked += OnClick;
        BackgroundOpenShopButton.Clicked += OnClick;
        Listen<BalanceChanged>(change => CurrencyAnimText.SetNextValue(change.Soft));
    }

    public override void OnSceneLoad(SceneName sceneName)
    {
        CurrencyAnimText.SetNextValue(_balance!.Soft);
        // Ends the counting at once, so that a new scene begins with the true balance.
        CurrencyAnimText.ForceFinishAnim();
        ForceHide();
    }

    public override void OnAnyWindowShownChanged(bool isAnyWindowShown) =>
        OpenShopButton.Node.Active = BackgroundOpenShopButton.Interactable = !isAnyWindowShown && _showShopWindow != null;

    private void OnClick()
    {
        if (!WindowManager!.HasWindows && !RunningLesson.IsActive) _showShopWindow?.Invoke(false);
    }
}
