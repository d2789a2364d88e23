using Tillory.Tutorial;
using Tillory.Tutorial.Dialogs;

namespace Tillory.Gallery.Tests;

/// <summary>A dialog that shows what it is about.</summary>
public sealed class TalkTests : GalleryTest
{
    private static float CameraX => Camera.Main!.Node.Position.X;

    [Fact]
    public void What_the_characters_talk_about_comes_into_view()
    {
        GalleryPage.Open("Talk");
        for (int i = 0; i < 1000 && Scenes.Find<DialogManager>() is not { IsDialogActive: true, GraphicsRoot.Active: true }; i++, Thread.Sleep(5)) Game.Step();
        Assert.Equal(-1900, CameraX);
        Game.Step(90);
        Tap(2);
        Game.Step(20);
        Assert.InRange(CameraX, -1800, -100);
        // Whoever is in a hurry sees all of it at once.
        Tap(1);
        Assert.Equal(0, CameraX);
        RunningStory.UnregisterHelper();
        string written = "";
        EngineConsole.Written += Note;
        Tap(3);
        EngineConsole.Written -= Note;
        Assert.Equal(0, CameraX);
        Assert.Contains("Can't start focus anim - no registered helper", written);

        void Note(ConsoleRecord record) => written += record.Text;
    }

    /// <summary>Between two taps all words appear.</summary>
    private void Tap(int times)
    {
        for (int i = 0; i < times; i++)
        {
            Game.Tap("GoOn");
            if (i < times - 1) Game.Step(90);
        }
    }
}
