using Tillory.Engine;

namespace Tillory.Tutorial;

/// <summary>A booster that can be chosen in a window.</summary>
public interface IBoosterButton
{
    BoosterType BoosterType { get; }

    /// <summary>Where its picture is.</summary>
    Node BoosterIcon { get; }
}
