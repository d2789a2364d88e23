namespace Tillory.ContentBuilder;

/// <summary>Finds the name that somebody probably meant.</summary>
public static class NearestName
{
    /// <summary>The right name with the fewest slips to mend, or none when all are too different. Capitals do not count.</summary>
    public static string? Of(string name, IEnumerable<string> rightNames)
    {
        int mostSlips = Math.Clamp(name.Length / 2, 1, 4);
        return rightNames.Select(right => (Name: right, Slips: Slips(name.ToLowerInvariant(), right.ToLowerInvariant())))
            .Where(candidate => candidate.Slips <= mostSlips || IsLongerForm(name, candidate.Name) || IsLongerForm(candidate.Name, name))
            .OrderBy(candidate => candidate.Slips).ThenBy(candidate => candidate.Name, StringComparer.Ordinal)
            .FirstOrDefault().Name;
    }

    private static bool IsLongerForm(string name, string of) => of.Length > 2 && name.StartsWith(of, StringComparison.OrdinalIgnoreCase);

    /// <summary>How many letters are missing, too many, wrong or swapped with the next one.</summary>
    private static int Slips(string from, string to)
    {
        int[,] slips = new int[from.Length + 1, to.Length + 1];
        for (int i = 0; i <= from.Length; i++)
            for (int j = 0; j <= to.Length; j++)
            {
                if (i == 0 || j == 0)
                {
                    slips[i, j] = i + j;
                    continue;
                }
                slips[i, j] = Math.Min(Math.Min(slips[i - 1, j], slips[i, j - 1]) + 1, slips[i - 1, j - 1] + (from[i - 1] == to[j - 1] ? 0 : 1));
                if (i > 1 && j > 1 && from[i - 1] == to[j - 2] && from[i - 2] == to[j - 1]) slips[i, j] = Math.Min(slips[i, j], slips[i - 2, j - 2] + 1);
            }
        return slips[from.Length, to.Length];
    }
}
