/*
 * Builds motions that change how things look over a number of seconds. Each method hands Motion.To
 * the object, a getter and a setter for one property, the end value and the time, and returns the
 * Motion it gets. Nothing is stored here.
 */
namespace Tillory.Engine;

/// <summary>Motions of what one sees: colours, alpha and filling.</summary>
public static class LookMotions
{
    public static Motion FadeTo(this CanvasGroup group, float end, float seconds) =>
        Motion.To(group, () => group.Alpha, alpha => group.Alpha = alpha, end, seconds);

    public static Motion FadeTo(this Graphic graphic, float end, float seconds) =>
        Motion.To(graphic, () => graphic.Alpha, alpha => graphic.Alpha = alpha, end, seconds);

    public static Motion FadeTo(this SpriteView sprite, float end, float seconds) =>
        Motion.To(sprite, () => sprite.Alpha, alpha => sprite.Alpha = alpha, end, seconds);

    /// <summary>
    /// Runs over a whole Color, so the A of the end counts too; it is 1 unless given.
    /// </summary>
    public static Motion TintTo(this SpriteView sprite, Color end, float seconds) =>
        Motion.To(sprite, () => sprite.Color, color => sprite.Color = color, end, seconds);

    public static Motion FillTo(this Image image, float end, float seconds) =>
        Motion.To(image, () => image.FillAmount, amount => image.FillAmount = amount, end, seconds);

    public static Motion FillTo(this SpriteView sprite, float end, float seconds) =>
        Motion.To(sprite, () => sprite.FillAmount, amount => sprite.FillAmount = amount, end, seconds);

    /// <summary>
    /// Writes through Value, so the slider's setter runs for each step.
    /// </summary>
    public static Motion SlideTo(this Slider slider, float end, float seconds) =>
        Motion.To(slider, () => slider.Value, value => slider.Value = value, end, seconds);
}
