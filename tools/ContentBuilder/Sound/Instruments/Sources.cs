/*
 * Turns the "wave" of a layer into a function that makes a sound source for a note. Read picks a
 * maker by name, and the maker reads the layer's fields once. The function it returns then builds
 * a fresh source per call, so notes share settings but no running state. A bad field is therefore
 * reported at Read, a pitch out of range only when the note is made.
 */
namespace Tillory.ContentBuilder.Sound;

/// <summary>Makes the source of sound that a layer asks for with "wave".</summary>
public static class Sources
{
    private static readonly Dictionary<string, Func<Entry, Func<Note, Dice, ISource>>> Waves = new() { ["string"] = PluckedString, ["voice"] = Voice };

    static Sources()
    {
        foreach ((string name, Func<double, double, double> shape) in Oscillator.Shapes) Waves[name] = _ => (_, _) => new Oscillator(shape);
        foreach (string colour in Noise.Colours) Waves[colour] = _ => (_, dice) => new Noise(colour, dice);
    }

    public static Func<Note, Dice, ISource> Read(Entry layer) => layer.Choose(layer.Text("wave"), Waves, "wave")(layer);

    private static Func<Note, Dice, ISource> PluckedString(Entry layer)
    {
        // Below 1, "pick" times the wave's length stays a valid index.
        double ring = layer.Number("ring", 2, least: 0.01), shine = layer.Number("shine", 0.3, least: 0.01),
            pick = Math.Clamp(layer.Number("pick", 0.2), 0, 0.99), touch = layer.Number("touch", 1500);
        return (note, dice) =>
        {
            // Pitch is in octaves above 1 Hz, so about 8.78 becomes 440 Hz.
            double frequency = Math.Pow(2, note.Pitch(0));
            if (frequency is < 20 or > 8000) throw layer.Error($"no string sounds at {frequency:0} Hz");
            return new PluckedString(frequency, ring, shine, pick, Math.Max(100, touch * note.Strength), dice);
        };
    }

    private static Func<Note, Dice, ISource> Voice(Entry layer)
    {
        var shape = new VoiceShape(layer.Number("size", 1), layer.Number("breath", 0.05), layer.Number("rough", 0),
            layer.Number("edge", 0.5), layer.Number("glide", 0.012, least: 0.001));
        return (note, dice) => new Voice(note.Speech ?? throw layer.Error("a voice needs something to \"say\""), shape, dice);
    }
}
