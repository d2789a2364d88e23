namespace Tillory.Economy;

/// <summary>One thing that a machine's level is about: how long it cooks, what a dish earns, how many fit in.</summary>
public sealed class FarmUpgradeValueView : GameComponent
{
    public const string MoneyFormat = "Common.FarmUpgradesShop.MoneyFormat";

    public required Label OldValueText { get; init; }
    public required Label NewValueText { get; init; }

    /// <summary>Points from the old value to the new one.</summary>
    public required Node Arrow { get; init; }

    private static LocaleController Locale => GameState.Instance.LocaleController;

    public static string TextOf(TimeDelta time) => time.GetUnformattedPrettyTimeText(Locale);

    /// <summary>Some machines are only half a second faster than others.</summary>
    public static string TextOfCookingTime(TimeDelta time)
    {
        int tenths = (int)MathF.Round(time.Sec * 10);
        return tenths % 10 == 0 || tenths >= 600 ? TextOf(time) : Locale.TransFormat("Common.TimeDelta.PrettyShortSecondsWithTenths", tenths / 10, tenths % 10);
    }

    public static string TextOfMoney(int amount) => Locale.TransFormat(MoneyFormat, amount);

    public void Hide() => Node.Active = false;

    /// <param name="newText">Null for a value that stays.</param>
    public void Show(string oldText, string? newText = null)
    {
        Node.Active = true;
        OldValueText.Text = oldText;
        NewValueText.Text = newText ?? "";
        Arrow.Active = newText != null;
    }
}
