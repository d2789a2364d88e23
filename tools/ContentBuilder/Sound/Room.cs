namespace Tillory.ContentBuilder.Sound;

/// <summary>The room around a sound: sixteen walls that throw it to and fro, a little softer and duller each time.</summary>
public sealed class Room
{
    private const double Dullness = 0.25, Blur = 0.6;

    // How far the sound travels, in samples: no two distances have a common measure, so that no tone is favoured.
    private static readonly int[] Distances = [1103, 1213, 1327, 1451, 1597, 1747, 1913, 2099, 2297, 2521, 2753, 3019, 3307, 3623, 3967, 4349],
        Corners = [149, 331, 557];

    private readonly double[][] _walls = [.. Distances.Select(distance => new double[distance])],
        _corners = [.. Corners.Select(distance => new double[distance])];
    private readonly double[] _dull = new double[Distances.Length], _loss;
    private int _tick;

    /// <param name="seconds">until the echo has died away</param>
    public Room(double seconds) => _loss = [.. Distances.Select(distance => Math.Pow(10, -3 * distance / (seconds * Recording.Rate)))];

    public (double Left, double Right) Next(double sample)
    {
        foreach (double[] corner in _corners)
        {
            double late = corner[_tick % corner.Length];
            corner[_tick % corner.Length] = sample + Blur * late;
            sample = late - Blur * corner[_tick % corner.Length];
        }
        double all = 0, left = 0, right = 0;
        for (int i = 0; i < _walls.Length; i++)
        {
            _dull[i] += (1 - Dullness) * (_loss[i] * _walls[i][_tick % _walls[i].Length] - _dull[i]);
            all += _dull[i];
            double heard = i / 2 % 2 == 0 ? _dull[i] : -_dull[i];
            if (i % 2 == 0) left += heard;
            else right += heard;
        }
        for (int i = 0; i < _walls.Length; i++) _walls[i][_tick % _walls[i].Length] = sample + _dull[i] - all * 2 / _walls.Length;
        _tick++;
        return (0.7 * left, 0.7 * right);
    }
}
