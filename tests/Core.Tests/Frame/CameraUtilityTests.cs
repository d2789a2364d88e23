/*
 * Steps the world to check that the camera utility reports a camera's arrival, change and loss
 * once each, however many frames follow.
 */
namespace Tillory.Tests.Frame;

public sealed class CameraUtilityTests : WorldTest
{
    [Fact]
    public void Changes_of_the_main_camera_are_told_once()
    {
        int changes = 0;
        var cameras = new List<Camera?>();
        CameraUtility.Instance.OnCameraChanged.Subscribe(this, cameras.Add);
        CameraUtility.Instance.OnCameraParamsChanged.Subscribe(this, () => changes++);
        Camera camera = new Node("camera").Add<Camera>();
        Step(frames: 3);
        Assert.Equal([camera], cameras);
        // The arrival itself counts as the first change of parameters, so the new size below makes
        // two.
        Assert.Equal((camera, 1), (CameraUtility.Instance.Camera, changes));

        camera.Size *= 2;
        Step(frames: 3);
        Assert.Equal(2, changes);

        camera.Node.Destroy();
        Step(frames: 2);
        Assert.Equal([camera, null], cameras);
    }
}
