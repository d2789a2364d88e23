namespace QN.Utils;

/// <summary>Orders the objects below it by their height in the world: what stands lower lies in front.</summary>
public sealed class TopDownGraphicsOrderer : BaseGraphicsOrderer
{
    private int _screenHalfHeight = -1;

    /// <summary>Half the height of what the main camera showed when there first was one; -1 until then.</summary>
    public int ScreenHalfHeight
    {
        get
        {
            if (_screenHalfHeight < 0 && CameraUtility.Instance.Camera is { } camera) _screenHalfHeight = (int)MathF.Round(camera.Size);
            return _screenHalfHeight;
        }
    }

    public override void ReorderSprites() => ReorderSprites(Node);

    /// <summary>Orders only one object below this one, and all below that.</summary>
    public void ReorderSprites(Node root)
    {
        int order = ScreenHalfHeight - (int)root.Position.Y;
        Place(root, order);
        if (root != Node && root.Get<BaseGraphicsOrderer>() is { } nested)
        {
            if (nested is GraphicsOrderer { AllowOverride: true } numbering) numbering.StartIndex = order + 1;
            nested.ReorderSprites();
            return;
        }
        for (int i = 0; i < root.Children.Count; i++) ReorderSprites(root.Children[i]);
    }

    // The scene's camera works only now, and orders counted without it do not fit those counted later.
    protected override void OnStarted() => ReorderSprites();
}
