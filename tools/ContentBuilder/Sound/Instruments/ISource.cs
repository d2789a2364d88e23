namespace Tillory.ContentBuilder.Sound;

/// <summary>Something that sounds.</summary>
public interface ISource
{
    /// <summary>The next sample, about -1 to 1, at this frequency in Hz.</summary>
    double Next(double frequency);
}
