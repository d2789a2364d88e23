using System.Globalization;

namespace Tillory.Ui;

/// <summary>A label whose text the game decides: one that is translated, with or without arguments, or a number or name that is not.</summary>
public sealed class LocaleTextDynamic : BaseLocaleText
{
    private const string NoText = "///";

    private string? _rawText, _localeId;
    private object?[] _arguments = [];
    private int? _daysLeft;

    public bool HasRawText => _rawText != null;
    public bool HasArgs => _arguments.Length > 0;

    public void SetText(string id)
    {
        if (id != _localeId || HasArgs) Set(null, id, []);
    }

    public void SetTextFormat(string id, params object?[] arguments) => InitLocalized(id, arguments);

    /// <param name="arguments">They keep the form that they have now, in every language.</param>
    public void InitLocalized(string id, params object?[] arguments) =>
        Set(null, id, Array.ConvertAll<object?, object?>(arguments, static argument => Convert.ToString(argument, CultureInfo.InvariantCulture)));

    public void SetTextRaw(string text) => Set(text, null, []);

    /// <summary>Whole days; on the last one hours, minutes and seconds.</summary>
    public void SetTimeLeft(TimeDelta left)
    {
        int? days = left.Span.TotalHours > 24 ? left.Span.Days : null;
        if (days != null && days == _daysLeft) return;
        if (days == null) SetTextRaw(left.Pretty);
        else SetTextFormat("Common.TimeDelta.PrettyShortDays", days);
        _daysLeft = days;
    }

    /// <summary>Forgets the text; the label keeps it until somebody sets the next.</summary>
    public void Deinit()
    {
        _rawText = null;
        _localeId = null;
        _arguments = [];
        _daysLeft = null;
    }

    public override void UpdateText() => TextComponent.Text = (_rawText, _localeId) switch
    {
        (null, null) => NoText,
        (null, _) => HasArgs ? Locale.TransFormat(_localeId, _arguments) : Locale.Trans(_localeId),
        _ => _rawText,
    };

    private void Set(string? rawText, string? localeId, object?[] arguments)
    {
        _rawText = rawText;
        _localeId = localeId;
        _arguments = arguments;
        _daysLeft = null;
        UpdateText();
    }
}
