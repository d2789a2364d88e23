/*
 * Renders a music recipe into a levelled stereo recording. The tracks are played in parallel onto
 * tapes of their own, then mixed one after another into left, right and a third tape that feeds
 * the room. The room's echo is added next, the loop is wrapped after that so that it includes the
 * echo, and loudness is set last on the finished mix.
 */
namespace Tillory.ContentBuilder.Sound;

/// <summary>A piece of music: every track plays by itself, then all of them stand in one room.</summary>
public static class Music
{
    private const double LooseTime = 0.005, LooseStrength = 0.1;   // nobody plays like a machine

    /// <param name="seed">any text; another one gives other small irregularities</param>
    /// <param name="warn">is told of notes that would hurt the ear</param>
    public static Recording Render(Entry recipe, string seed, Action<string> warn)
    {
        Dictionary<string, Track> tracks = recipe.Get("tracks").Fields.ToDictionary(field => field.Key, field => new Track(field.Value));
        var score = new Score(recipe, tracks);
        double room = recipe.Number("room", 1.2, least: 0.1), loudness = recipe.Number("loudness", -20, most: 0);
        // The recipe counts bars from 1, the score from 0: in a piece of 8 bars, "loop" 3 becomes
        // 2 and 20 becomes 7. Null means no loop.
        int? loop = recipe.Find("loop") == null ? null : Math.Min((int)recipe.Number("loop", 1, least: 1), score.Bars) - 1;
        recipe.RefuseOthers();
        foreach (string complaint in Harmony.Complaints(score)) warn(complaint);

        Tape left = new(), right = new(), thrown = new();
        // Dice seeded per track keep the chance independent of thread timing, and AsOrdered keeps
        // the order in which the tapes are summed. Sharing one Dice would break repeatability.
        var parts = tracks.AsParallel()
            .AsOrdered()
            .Select(part => (part.Value, Play(part.Value, score.Notes.Where(note => note.Track == part.Key), new Dice($"{seed} {part.Key}"))));
        foreach ((Track track, Tape tape) in parts)
        {
            // Pan -1 gives angle 0, all left; 0 gives 45 degrees, about 0.707 on each side; 1 is
            // all right. The squares of both shares add up to 1, so panning keeps the power.
            double angle = (track.Pan + 1) * Math.PI / 4;
            left.Lay(tape.Samples, 0, track.Level * Math.Cos(angle));
            right.Lay(tape.Samples, 0, track.Level * Math.Sin(angle));
            thrown.Lay(tape.Samples, 0, track.Level * track.Wet);
        }
        AddRoom(new Room(room), thrown, left, right, (int)(room * Recording.Rate));

        int end = (int)(score.Seconds(score.Bars) * Recording.Rate), from = (int)(score.Seconds(loop ?? 0) * Recording.Rate);
        if (loop != null)
        {
            left.Wrap(end, from);
            right.Wrap(end, from);
        }
        double[][] channels = [[.. left.Samples], [.. right.Samples]];
        Loudness.Level(channels, loudness, whole: true);
        return new Recording(channels, from);
    }

    private static Tape Play(Track track, IEnumerable<Score.Played> notes, Dice dice)
    {
        var tape = new Tape();
        foreach (Score.Played note in notes)
        {
            double octaves = Pitch.OfKey(note.Key), strength = note.Strength * (1 + dice.Around(LooseStrength));
            // The time is thrown before Play starts, as arguments are evaluated first; another
            // throw anywhere here would change all later chance in the track.
            track.Instrument.Play(new Note(_ => octaves, note.Length, strength), dice, tape, note.At + dice.Around(LooseTime));
        }
        if (track.Echo is { } echo) tape.Echo(echo.Seconds, echo.Share);
        return tape;
    }

    private static void AddRoom(Room room, Tape thrown, Tape left, Tape right, int tail)
    {
        // Silence after the last sample lets the echo ring out: 1.2 seconds are 52920 samples.
        // Both sides must reach as far before the loop adds to them.
        thrown.Reach(thrown.Samples.Length + tail);
        left.Reach(thrown.Samples.Length);
        right.Reach(thrown.Samples.Length);
        for (int i = 0; i < thrown.Samples.Length; i++)
        {
            (double a, double b) = room.Next(thrown.Samples[i]);
            left.Samples[i] += a;
            right.Samples[i] += b;
        }
    }
}
