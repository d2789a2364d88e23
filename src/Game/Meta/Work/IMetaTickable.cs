namespace Tillory.Common.Meta;

public interface IMetaTickable
{
    /// <param name="tickTime">Seconds of the town's time.</param>
    void Tick(float tickTime);
}
