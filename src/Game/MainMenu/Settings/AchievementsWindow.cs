/*
 * Lists the attainable achievements in rows that stay in _rows, so another Init fills them again
 * and creates only those that are lacking.
 */
namespace Tillory.MainMenu;

/// <summary>All that there is to achieve, and how far the player has come.</summary>
[WindowContent(WindowContentType.MainMenu)]
public sealed class AchievementsWindow : BaseWindow
{
    private readonly List<AchievementRow> _rows = [];

    public required Node Rows { get; init; }
    public required Template Row { get; init; }

    public void Init(AchievementsController achievements)
    {
        AchievementInfo[] infos = [.. achievements.Attainable];
        while (_rows.Count < infos.Length) _rows.Add(Row.Create<AchievementRow>(Rows)!);
        // Goes over the rows, not the infos, to hide the surplus: 5 rows and 3 infos leave rows 3
        // and 4 inactive.
        for (int i = 0; i < _rows.Count; i++)
        {
            _rows[i].Node.Active = i < infos.Length;
            if (i < infos.Length) _rows[i].Init(infos[i], achievements);
        }
        Controller.Show();
    }
}
