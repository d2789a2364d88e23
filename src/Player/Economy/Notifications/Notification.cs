namespace Tillory.Core.Common;

/// <summary>Something that the player is told while the game is closed.</summary>
/// <param name="Id">Another one with the same id takes its place.</param>
public sealed record Notification(int Id, string Title, string Message)
{
    private const int VariantsPerType = 1000, MaxTexts = 10;

    public static int IdOf(NotificationType type, int variant) => (int)type * VariantsPerType + variant;

    /// <summary>Draws one of the texts that there are for it. Null, after saying so, when there are none.</summary>
    /// <param name="arguments">For the message.</param>
    public static Notification? Create(NotificationType type, int variant, LocaleController locale, params object[] arguments)
    {
        string id = "Notifications." + type.ConvertToString();
        string[] texts = [.. Enumerable.Range(0, MaxTexts)
            .Select(number => $"{id}_{number}")
            .Prepend(id)
            .Where(text => locale.CanTrans(text + ".Title") && locale.CanTrans(text + ".Message"))];
        if (texts.Length == 0)
        {
            Log.TraceErrorFormat(FarmLogTag.Notifications, "Locales for notification with type {0} is null", type.ConvertToString());
            return null;
        }
        string chosen = texts[Chance.Looks.Next(texts.Length)];
        return new Notification(IdOf(type, variant), locale.Trans(chosen + ".Title"), locale.TransFormat(chosen + ".Message", arguments));
    }
}
