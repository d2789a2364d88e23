using System.Globalization;

namespace Tillory.Balance;

/// <summary>Levels won and coins earned, with something and without it.</summary>
public readonly record struct Worth(int Wins, int WinsWithout, int Points, int PointsWithout)
{
    public bool IsAnything => Wins > WinsWithout || Points > PointsWithout;

    public static Worth operator +(Worth one, Worth other) =>
        new(one.Wins + other.Wins, one.WinsWithout + other.WinsWithout, one.Points + other.Points, one.PointsWithout + other.PointsWithout);

    public static Worth Read(string line)
    {
        int[] numbers = [.. line.Split(' ').Select(static word => int.Parse(word, CultureInfo.InvariantCulture))];
        return new Worth(numbers[0], numbers[1], numbers[2], numbers[3]);
    }

    public string Write() => string.Create(CultureInfo.InvariantCulture, $"{Wins} {WinsWithout} {Points} {PointsWithout}");
}
