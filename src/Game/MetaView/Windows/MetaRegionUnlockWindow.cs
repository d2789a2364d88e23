/*
 * Shows how many buildings a region needs before it opens and how many the town has, as a
 * sentence, a slider and a fraction such as 3/5.
 */
namespace Tillory.MetaView;

/// <summary>Tells what opens a closed part of the land.</summary>
[WindowContent(WindowContentType.Meta)]
public sealed class MetaRegionUnlockWindow : BaseWindow
{
    private const string MessageTextTemplateId = "Meta.MetaRegionUnlockWindow.MainMessage";

    public required LocaleTextDynamic MessageText { get; init; }

    /// <summary>How many of these buildings there are.</summary>
    public required Slider Buildings { get; init; }

    public required Label BuildingsText { get; init; }

    public void Init(string regionId, MetaController town)
    {
        // For a region the town doesn't know, Init ends here, before anything is filled in and
        // before Show is called.
        if (town.GetRegionInfo(regionId) is not { } region) return;
        MessageText.SetTextFormat(MessageTextTemplateId, region.UnlockBuildings);
        Buildings.Max = region.UnlockBuildings;
        Buildings.Value = town.ProgressBuildingsCount;
        BuildingsText.Text = $"{town.ProgressBuildingsCount}/{region.UnlockBuildings}";
        Controller.Show();
    }
}
