namespace Tillory.Tutorial;

/// <summary>Marks the middle of an object for a light that is to show it.</summary>
public sealed class HoleTarget : GameComponent;
