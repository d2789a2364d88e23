/*
 * Gives the final reward its own window type, adding nothing to RewardWindow.
 */
using Tillory.Behaviour.Gameplay.Windows;

namespace Tillory.Events.Windows;

public sealed class StrikeEventFinalRewardWindow : RewardWindow;
