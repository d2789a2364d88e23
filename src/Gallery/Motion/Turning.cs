/*
 * Turns its node steadily, scaling by frame time: 45 degrees a second over 0.02 seconds adds 0.9.
 */
namespace Tillory.Gallery;

public sealed class Turning : Component, IUpdate
{
    /// <summary>Degrees a second.</summary>
    public float Speed { get; set; } = 45;

    public void Update() => Node.LocalRotation += Speed * Time.Delta;
}
