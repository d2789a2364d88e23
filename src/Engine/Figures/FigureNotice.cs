namespace Tillory.Engine;

/// <param name="Event">The name that the animation's author gave to this moment.</param>
internal readonly record struct FigureNotice(FigureEntry Entry, FigureNoticeKind Kind, string Event = "");

internal enum FigureNoticeKind : byte
{
    Started,
    Completed,
    Ended,
    Event,
}
