namespace Tillory.Events.Windows;

[WindowContent(WindowContentType.StrikeMeta)]
public sealed class StrikeEventFinalRewardWindow : RewardWindow;
