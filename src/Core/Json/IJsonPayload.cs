namespace QN.Utils;

/// <summary>
/// Marks the classes that JSON from outside may name in its type property. A reader creates no other class by name,
/// so a derived payload that has to come back as itself must carry this mark.
/// </summary>
public interface IJsonPayload;
