using System.Numerics;
using Tillory.Tutorial;
using Tillory.Tutorial.Dialogs;

namespace Tillory.Gallery;

/// <summary>Two people talk in a street, over and over, and one sees what they talk about.</summary>
public sealed class DialogShow : Component, IDialogHelper
{
    /// <summary><see cref="TrialGame"/> says what is shown at each of its steps.</summary>
    public const string Dialog = "HolesInTheRoof";

    private const float FlightTime = .8f, Pause = 1.5f;

    private readonly CancellationTokenSource _leaving = new();

    public required DialogManager Dialogs { get; set; }
    public required Camera Camera { get; set; }

    /// <summary>Holds all that can be shown, by its name.</summary>
    public required Node Street { get; set; }

    public Motion GetFocusAnim(string targetName) => Camera.Node.MoveTo(PlaceOf(targetName), FlightTime);

    public void ForceFocus(string targetName) => Camera.Node.Position = new Vector3(PlaceOf(targetName), Camera.Node.Position.Z);

    protected override void OnStarted()
    {
        RunningStory.RegisterHelper(this);
        Talk(TrialGame.Open()).Forget(this);
    }

    protected override void OnDestroyed()
    {
        RunningStory.UnregisterHelper();
        _leaving.Cancel();
    }

    private Vector2 PlaceOf(string name)
    {
        Vector3 place = (Street.Find(name) ?? throw new ArgumentException($"There is no \"{name}\" in the street", nameof(name))).Position;
        return new Vector2(place.X, place.Y);
    }

    private async Task Talk(GameState state)
    {
        while (!_leaving.IsCancellationRequested)
        {
            await state.SpriteSetupController.PrepareDialogSpriteSetups(Dialog, FarmContext.Instance.BundlesLoader);
            await Dialogs.StartDialog(Dialog).WaitAsync(_leaving.Token);
            Dialogs.Clear();
            await Frames.Delay(Pause, _leaving.Token);
        }
    }
}
