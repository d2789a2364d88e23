namespace Tillory.Behaviour.Gameplay;

/// <summary>Something that holds from a time of the span on.</summary>
public interface ITimedChange
{
    /// <summary>0 is the beginning of the span, 1 its end.</summary>
    float Time { get; }
}
