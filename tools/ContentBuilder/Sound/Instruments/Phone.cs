namespace Tillory.ContentBuilder.Sound;

/// <summary>How the mouth of a grown man stands for one speech sound.</summary>
/// <param name="Low">its first resonance in Hz: high when the mouth is open</param>
/// <param name="Middle">the second: high when the tongue is in front</param>
/// <param name="High">the third</param>
/// <param name="Voice">how much of the voice comes out</param>
/// <param name="Breath">air that passes through the mouth</param>
/// <param name="Hiss">air that hisses at the teeth, around the frequency after it</param>
public readonly record struct Phone(double Low, double Middle, double High, double Voice = 1, double Breath = 0, double Hiss = 0, double HissAt = 5000)
{
    public static readonly Dictionary<string, Phone> All = new()
    {
        ["ah"] = new(730, 1150, 2500), ["ae"] = new(680, 1700, 2450), ["eh"] = new(540, 1850, 2500),
        ["ee"] = new(290, 2250, 3000), ["ih"] = new(400, 1980, 2550),
        ["oh"] = new(500, 880, 2450), ["oo"] = new(320, 850, 2250), ["uh"] = new(600, 1200, 2400), ["ur"] = new(480, 1350, 1700),
        ["m"] = new(250, 1050, 2200, 0.45), ["n"] = new(260, 1500, 2500, 0.45), ["l"] = new(350, 1100, 2700, 0.7), ["r"] = new(340, 1150, 1600, 0.7),
        ["w"] = new(300, 650, 2200, 0.6), ["y"] = new(280, 2250, 3000, 0.7),
        ["b"] = new(200, 800, 2200, 0.15), ["d"] = new(200, 1750, 2650, 0.15), ["g"] = new(200, 2000, 2350, 0.15),
        ["f"] = new(300, 1100, 2300, 0, 0.15, 0.25, 7000), ["s"] = new(300, 1700, 2600, 0, 0, 0.5, 7500), ["sh"] = new(300, 1800, 2500, 0, 0, 0.6, 3200),
        ["h"] = new(0, 0, 0, 0.05, 1), [","] = new(0, 0, 0, 0),
    };

    public bool HasMouth => Low > 0;

    /// <summary>Breath and silence have no mouth of their own: they borrow that of the sound beside them.</summary>
    public Phone Beside(Phone other) => HasMouth ? this : this with { Low = other.Low, Middle = other.Middle, High = other.High };

    public Phone Towards(Phone other, double share) => new(
        Low + share * (other.Low - Low), Middle + share * (other.Middle - Middle), High + share * (other.High - High), Voice + share * (other.Voice - Voice),
        Breath + share * (other.Breath - Breath), Hiss + share * (other.Hiss - Hiss), HissAt + share * (other.HissAt - HissAt));
}
