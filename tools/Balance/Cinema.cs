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
        bool isFair = true;
        foreach (Habits habits in Habits.All)
        {
            (int plain, _) = Play(habits, seeds, lovesFilms: false);
            (int more, int films) = Play(habits, seeds, lovesFilms: true);
            float gain = more / (float)plain;
            Console.WriteLine($"{habits.Name}: {plain / seeds} coins without films, {more / seeds} with them: {gain:0.00} times as many. {films} films on the longest day.");
            isFair &= gain <= MostGain && films <= MostFilms;
        }
        return isFair;
    }

    private static (int Coins, int FilmsADay) Play(Habits habits, int seeds, bool lovesFilms)
    {
        int coins = 0, most = 0;
        for (int seed = 1; seed <= seeds; seed++)
        {
            using var campaign = new Campaign(habits, seed) { LovesFilms = lovesFilms };
            foreach (Play _ in campaign.Run(Farm, Levels, maxTries: 5)) coins += campaign.LastPay;
            foreach (string error in campaign.Errors.Distinct()) Console.WriteLine(error);
            most = campaign.Films.CountBy(static film => film.Date).Select(static day => day.Value).Append(most).Max();
        }
        return (coins, most);
    }
}
