namespace Tillory.Balance;

/// <summary>Two players of the same skill go through a farm. One watches every film that doubles a level's pay.</summary>
internal static class Cinema
{
    private const string Farm = "America";
    private const int Levels = 40, MostFilms = 8;
    private const float MostGain = 1.6f;

    /// <summary>False when films pay too much, or when somebody has seen too many on one day.</summary>
    public static bool Tell(int seeds)
    {
        (int plain, int more, int films) = (0, 0, 0);
        foreach (Habits habits in Habits.All)
        {
            (int coins, _) = Play(habits, seeds, lovesFilms: false);
            (int doubled, int most) = Play(habits, seeds, lovesFilms: true);
            Console.WriteLine($"{habits.Name}: {coins / seeds} coins without films, {doubled / seeds} with them: {doubled / (float)coins:0.00} times as many.");
            (plain, more, films) = (plain + coins, more + doubled, Math.Max(films, most));
        }
        float gain = more / (float)plain;
        Console.WriteLine($"All: {gain:0.00} times as many, with {films} films on the longest day.");
        return gain <= MostGain && films <= MostFilms;
    }

    private static (int Coins, int FilmsADay) Play(Habits habits, int seeds, bool lovesFilms)
    {
        int coins = 0, most = 0;
        for (int seed = 1; seed <= seeds; seed++)
        {
            using var campaign = new Campaign(habits, seed) { LovesFilms = lovesFilms };
            foreach (Play _ in campaign.Run(Farm, Levels, Crowd.MaxTries)) coins += campaign.LastPay;
            foreach (string error in campaign.Errors.Distinct()) Console.WriteLine(error);
            most = campaign.Films.CountBy(static film => film.Date).Select(static day => day.Value).Append(most).Max();
        }
        return (coins, most);
    }
}
