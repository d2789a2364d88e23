namespace Tillory.ContentBuilder.Sound;

/// <summary>White, pink (like rain) or brown (like distant thunder) noise, about equally loud.</summary>
public sealed class Noise(string colour, Dice dice) : ISource
{
    public static readonly string[] Colours = ["white", "pink", "brown"];

    private double _slow, _middle, _fast;

    public double Next(double frequency)
    {
        double white = dice.Around(1);
        switch (colour)
        {
            case "pink":
                _slow = 0.99765 * _slow + 0.0990460 * white;
                _middle = 0.96300 * _middle + 0.2965164 * white;
                _fast = 0.57000 * _fast + 1.0526913 * white;
                return 0.25 * (_slow + _middle + _fast + 0.1848 * white);
            case "brown":
                _slow = 0.995 * _slow + 0.1 * white;
                return _slow;
            default:
                return white;
        }
    }
}
