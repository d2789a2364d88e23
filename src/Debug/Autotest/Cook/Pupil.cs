namespace Tillory.Autotest;

/// <summary>Somebody in a lesson who can't read, but taps wherever the hand points, and anywhere when a tap is all that is wanted.</summary>
public static class Pupil
{
    public static bool IsInLesson => RunningLesson.IsActive;

    public static void Tap(IFinger finger)
    {
        TutorialManager lessons = TutorialManager.Instance!;
        if (lessons.TutorialStepView.Cursors.Find(static hand => hand.Node.ActiveInTree) is { } hand) finger.Tap(Camera.Main!.ToScreen(hand.Node.Position));
        else if (RunningLesson.CurTutorialDesc!.Steps[RunningLesson.CurTutorialStepIndex].EventType == TutorialEventType.Skip) finger.Tap(Screen.Size / 2);
    }
}
