namespace Tillory.Ui;

public enum StartAnimType
{
    NoAnim = 0,
    ScaleUp = 1,
    FromLeft = 2,
    FromRight = 3,
    FromTop = 4,
    FromDown = 5,
    RotateScaleUp = 6,
    EventStartShow = 7,
}
