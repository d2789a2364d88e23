namespace Tillory.Events.Windows;

public sealed class StrikeEventFinalRewardWindow : RewardWindow;
