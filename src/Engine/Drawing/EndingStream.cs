namespace Tillory.Engine;

/// <summary>
/// Bytes for the picture decoder. It says once that they are over. Whoever asks again would do so for ever: the decoder takes the end for zeros, and looks
/// on in them.
/// </summary>
internal sealed class EndingStream(byte[] bytes, int length) : MemoryStream(bytes, 0, length, writable: false)
{
    private bool _hasEnded;

    public override int Read(byte[] buffer, int offset, int count)
    {
        CheckEnd();
        return base.Read(buffer, offset, count);
    }

    public override int ReadByte()
    {
        CheckEnd();
        return base.ReadByte();
    }

    private void CheckEnd()
    {
        if (Position < Length) return;
        if (_hasEnded) throw new EndOfStreamException();
        _hasEnded = true;
    }
}
