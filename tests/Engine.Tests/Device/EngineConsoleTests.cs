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

    /// <summary>Servers' texts are logged too, and some letters change the terminal's title, or type into it.</summary>
    [Fact]
    public void No_text_gives_orders_to_the_terminal()
    {
        TextWriter before = Console.Error;
        var screen = new StringWriter();
        try
        {
            Console.SetError(screen);
            EngineConsole.WriteError("one\n\ttwo \u001B]0;three\a \u009B2J");
        }
        finally
        {
            Console.SetError(before);
        }
        Assert.Equal("Error: one\n\ttwo ?]0;three? ?2J" + screen.NewLine, $"{screen}");
    }

    private sealed class FullDisk : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("No space left on device");
    }
}
