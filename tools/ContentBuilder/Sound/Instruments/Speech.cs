/*
 * Parses words of time and speech sound into a list, lets neighbours shape each other, and answers
 * which sound holds at a moment.
 */
namespace Tillory.ContentBuilder.Sound;

/// <summary>What a voice says: "0:h 0.05:eh 0.2:ee" is "hey". A comma is silence.</summary>
public sealed class Speech
{
    private readonly List<(double Time, Phone Phone)> _phones = [];

    public Speech(Entry entry)
    {
        foreach (string word in entry.Words)
        {
            if (word.Split(':') is not [var time, var phone]) throw entry.Error($"\"{word}\" should be a time, a colon and a speech sound");
            _phones.Add((entry.ToNumber(time), entry.Choose(phone, Phone.All, "speech sound")));
        }
        if (!_phones.Exists(phone => phone.Phone.HasMouth)) throw entry.Error("there is nothing here that a mouth could say");
        // Going backwards, each phone meets a successor that has already met its own; the forward
        // pass then does the same from the other side.
        for (int i = _phones.Count - 2; i >= 0; i--) _phones[i] = (_phones[i].Time, _phones[i].Phone.Beside(_phones[i + 1].Phone));
        for (int i = 1; i < _phones.Count; i++) _phones[i] = (_phones[i].Time, _phones[i].Phone.Beside(_phones[i - 1].Phone));
    }

    /// <summary>
    /// With "0:h 0.05:eh", 0.1 gives eh; a time before the first gives the first.
    /// </summary>
    public Phone At(double time) => _phones.LastOrDefault(phone => phone.Time <= time, _phones[0]).Phone;
}
