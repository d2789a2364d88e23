using System.Globalization;

namespace Tillory.Starter.DebugDrawables.Menus;

/// <summary>
/// A page: a list of controls, each at its cell of 12 by 12, with what it does. Half a row is "wide". What is typed stays until the page replaces it.
/// </summary>
public abstract class BaseDebugMenu(IDebugMenuOwner owner)
{
    protected const string Cheat = "cheat";

    /// <summary>What its tab says.</summary>
    public abstract string Name { get; }

    protected IDebugMenuOwner Owner => owner;

    protected GameState GameState { get; } = GameState.Instance;

    public abstract void Draw();

    /// <summary>Another page takes its place.</summary>
    public virtual void OnHide() { }

    protected static bool ScopedButton(string text, int x, int y, (int, int)? size = null) => ScopedGridButton(text, x, y, size);

    protected static bool ScopedWideButton(string text, int x, int y) => ScopedGridButton(text, x, y, DefaultWideControlSize);

    protected static void ScopedLabel(string text, int x, int y, (int, int)? size = null) => ScopedGridLabel(text, x, y, size);

    protected static void ScopedWideLabel(string text, int x, int y) => ScopedGridLabel(text, x, y, DefaultWideControlSize);

    /// <summary>True when the button was pressed and the field holds a whole number.</summary>
    protected static bool ScopedNumberField(ref string text, string buttonText, int x, int y, out int number) =>
        ReadNumber(ScopedGridInputFieldSingleLine(ref text, buttonText, x, y), text, out number);

    /// <inheritdoc cref="ScopedNumberField"/>
    protected static bool ScopedWideNumberField(ref string text, string buttonText, int x, int y, out int number) =>
        ReadNumber(ScopedGridInputFieldSingleLine(ref text, buttonText, x, y, DefaultWideControlSize), text, out number);

    protected void Hide() => Owner.Hide();

    /// <summary>The game begins anew, with the player of now.</summary>
    protected static void ReloadScene()
    {
        if (!FarmContext.Instance.LoadingService.IsActive) FarmContext.Instance.LoadingService.LoadEntryPoint();
    }

    protected void ReloadConfigs() => Owner.Run(ReloadConfigsAsync());

    private static bool ReadNumber(bool isPressed, string text, out int number)
    {
        number = 0;
        return isPressed && int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);
    }

    private async Task ReloadConfigsAsync()
    {
        await CheatHelper.ReloadConfigs();
        if (!GameState.FarmController.IsValidLevelId(GameState.ProgressController.NextRegularLevelId)) CheatHelper.ResetProfile();
        GameState.UpgradesDeliveryController.CheatResetDeliveries();
        if (GameState.UpgradesController.IsPaidUpgradesEnabled) GameState.UpgradesController.CheatResetUpgradesToRecommended();
        ReloadScene();
    }
}
