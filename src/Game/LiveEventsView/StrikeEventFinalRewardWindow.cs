namespace Tillory.Events.Windows;

/// <summary>The gift at the end of a road.</summary>
[WindowContent(WindowContentType.StrikeMeta)]
public sealed class StrikeEventFinalRewardWindow : RewardWindow;
