namespace Tillory.Engine.Tests.Device;

public sealed class EngineConsoleTests
{
    [Fact]
    public void An_output_that_takes_nothing_more_troubles_nobody()
    {
        var records = new List<string>();
        TextWriter before = Console.Error;
        EngineConsole.Written += Add;
        try
        {
            Console.SetError(new FullDisk());
            EngineConsole.WriteError("lost");
        }
        finally
        {
            Console.SetError(before);
            EngineConsole.Written -= Add;
        }
        Assert.Equal(["lost"], records);

        void Add(ConsoleRecord record) => records.Add(record.Text);
    }

    private sealed class FullDisk : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("No space left on device");
    }
}
