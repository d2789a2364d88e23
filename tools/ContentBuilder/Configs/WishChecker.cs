using System.Xml.Linq;

namespace Tillory.ContentBuilder.Configs;

/// <summary>Finds wishes of the town's people that come before all that it takes to make and sell them can be repaired or bought.</summary>
internal sealed class WishChecker(IReadOnlyDictionary<string, ConfigFile> configs, Problems problems)
{
    public void Check(ConfigFile town, ConfigFile wishes)
    {
        var trade = new TownTrade(configs, town);
        (int, int) last = (-1, 0);
        foreach ((int index, XElement list) in wishes.Root.Descendants("level").Index())
        {
            (int Farm, int Level) level = trade.Parse(ValueOf(list, "unlock_level"));
            if (level.CompareTo(last) <= 0) problems.Add(wishes.Path, wishes.LineOf(list), "the lists must stand in the order of their levels");
            last = level;
            // The first list holds from the beginning, when nobody lives there yet.
            foreach (XElement wish in index == 0 ? [] : list.Descendants("resource"))
            {
                string good = ValueOf(wish, "name");
                (int Farm, int Level) sold = trade.SoldFrom(good);
                if (sold.CompareTo(level) <= 0) continue;
                problems.Add(wishes.Path, wishes.LineOf(wish), sold == TownTrade.Never
                    ? $"nobody can ever make and sell \"{good}\""
                    : $"\"{good}\" is wanted here, but can be made and sold only from {trade.Write(sold)} on");
            }
        }
    }
}
