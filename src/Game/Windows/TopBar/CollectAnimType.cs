namespace Tillory.Ui;

/// <summary>What flies to the bar, for its effects and its way.</summary>
public enum CollectAnimType
{
    Soft = 0,
    Lives = 1,
    Other = 2,
}
