/*
 * Checks that a save leaves either the old document or the new one, whatever interrupts it. One
 * test kills a saving process at random moments and loads what is left, one compares the order of
 * flushes and replacement, and one saves to a full disk. The order they rely on is this: the
 * content goes to a .tmp file, which is flushed and then renamed over the target, and the folder
 * is flushed last. Where system calls can't be traced, the order is worked out from the flush
 * notifications.
 */
using System.ComponentModel;
using System.Diagnostics;
using System.Xml;
using Xunit.Abstractions;

namespace Tillory.Tests.Files;

public sealed class SafeSaveTests(ITestOutputHelper output)
{
    private const string Name = SaveLoop.Program.DocumentName;

    [Fact]
    public void A_document_survives_the_death_of_its_program_at_any_moment()
    {
        const int lanes = 8;
        int torn = 0;
        Parallel.For(0, lanes, lane =>
        {
            using var folder = new TempFolder();
            // Each of the 8 lanes kills 25 times in its own folder, so a new process starts on
            // whatever the last one left behind.
            for (int kill = 0; kill < 200 / lanes; kill++)
            {
                int told = SaveUntilKilled(folder.Path);
                // A leftover .tmp file means that the process died before the rename. The lanes
                // share the counter, hence the interlocked increment.
                if (File.Exists(folder[Name + ".tmp"])) Interlocked.Increment(ref torn);
                XmlLoadResult loaded = XmlUtils.LoadXmlDocumentFromDirectory(Name, false, 0, folder.Path);
                Assert.True(loaded.Success, loaded.ToString());
                // The process can die after a save is complete but before it tells the number, so
                // the file may be one ahead. A lower number would be a lost save.
                Assert.InRange(SaveLoop.Program.GetNumber(loaded.Document!), told, told + 1);
            }
        });
        Assert.True(torn > 0, "No save was hit in the middle: this run proves nothing.");
    }

    [Fact]
    public void The_new_file_is_on_disk_before_it_takes_the_old_ones_place()
    {
        using var folder = new TempFolder();
        List<string> steps = TraceSystemCalls(folder) ?? WatchFlushes(folder);
        Assert.Equal(["flush save.xml.tmp", "replace", "flush folder", "flush save.xml.tmp", "replace", "flush folder"], steps);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_full_disk_costs_nothing_but_the_new_save(bool encrypt)
    {
        using var folder = new TempFolder();
        // Declared after the folder and so disposed before it: a mounted disk has to be released
        // before its folder can be deleted.
        using var disk = new FullDisk(folder.Path, Name + ".tmp");
        string path = folder[Name];
        Assert.True(Save("old", 1).Success);
        // The second save moves "old" into the backup, so both files have known content before the
        // disk fills up.
        Assert.True(Save("good", 1).Success);

        disk.Fill();
        XmlSaveResult result = Save("new", 60_000);

        Assert.False(result.Success);
        var error = Assert.IsType<NotEnoughDiskSpaceException>(result.Exception);
        // The last comparison means that the required size exceeds 60,000 in the encrypted case
        // and doesn't in the plain one.
        Assert.Equal((path, Name, encrypt), (error.TargetPath, error.TargetFileName, error.RequiredSize > 60_000));
        Assert.Same(error, IOExceptionFilter.FilterFirst(recorded => recorded.TargetPath == path));
        Assert.Equal("good", Load(Name));
        Assert.Equal("old", Load(Name + ".bac"));

        disk.MakeRoom();
        Assert.True(Save("new", 1).Success);
        Assert.Equal("new", Load(Name));

        XmlSaveResult Save(string text, int size)
        {
            var document = new XmlDocument();
            document.LoadXml($"<root text='{text}'>{new string('x', size)}</root>");
            return XmlUtils.SaveXmlDocumentToDirectory(document, Name, encrypt, true, folder.Path);
        }

        string Load(string name) => XmlUtils.LoadXmlDocumentFromDirectory(name, encrypt, 0, folder.Path).Document!.DocumentElement!.GetAttribute("text");
    }

    /// <summary>Answers the last number that the program told before it died.</summary>
    private static int SaveUntilKilled(string folder)
    {
        using Process process = SaveLoopProcess.Start(folder, saves: 100_000);
        // Blocks until the first number is told, so there is a document to load and the start of
        // the runtime isn't part of the random wait of 0 to 7 ms.
        string? told = process.StandardOutput.ReadLine();
        Thread.Sleep(Random.Shared.Next(8));
        process.Kill();
        while (process.StandardOutput.ReadLine() is { } line) told = line;
        // By now the pipe has been read to its end, so numbers told between the first line and the
        // kill count too. If none was told, this throws.
        return int.Parse(told!);
    }

    private List<string>? TraceSystemCalls(TempFolder folder)
    {
        string trace = folder["trace"];
        try
        {
            using Process process = SaveLoopProcess.Start(folder.Path, 2, "strace", "-f", "-y", "-o", trace, "-e", "trace=fsync,fdatasync,/^rename");
            // Read to the end before waiting: a process that fills the error pipe would block and
            // never exit.
            string errors = process.StandardError.ReadToEnd();
            process.WaitForExit();
            if (process.ExitCode == 0) return [.. File.ReadLines(trace).Select(line => ReadStep(line, folder)).OfType<string>()];
            output.WriteLine($"strace cannot trace here ({errors.Trim()}): no system calls were seen, only the program's own word for what it flushed.");
        }
        catch (Win32Exception)
        {
            output.WriteLine("strace is not installed: no system calls were seen, only the program's own word for what it flushed.");
        }
        return null;
    }

    private static string? ReadStep(string line, TempFolder folder)
    {
        // The closing quote in the pattern keeps the names with .tmp or .bac after them from
        // matching.
        if (line.Contains("rename") && line.Contains($"\"{folder[Name]}\"")) return "replace";
        // Matches both fsync and fdatasync. Strace's -y option prints the path of each descriptor
        // in angle brackets, which the next checks look for.
        if (!line.Contains("sync(")) return null;
        if (line.Contains($"<{folder[Name]}.tmp>")) return "flush save.xml.tmp";
        return line.Contains($"<{folder.Path}>") ? "flush folder" : null;
    }

    private static List<string> WatchFlushes(TempFolder folder)
    {
        var steps = new List<string>();
        string content = "";
        DiskFlush.Done += Watch;
        for (int save = 1; save <= 2; save++) FileUtils.WriteAllText(folder[Name], $"save {save}", true);
        // The event is static, so a handler left on it would go on recording later saves.
        DiskFlush.Done -= Watch;
        return steps;

        void Watch(string path)
        {
            string now = File.Exists(folder[Name]) ? File.ReadAllText(folder[Name]) : "";
            // Nothing reports the rename, so it's inferred from changed content since the last
            // flush. In the first save the flush of the .tmp file still finds no target, and the
            // flush of the folder finds "save 1", which puts "replace" between them. This works
            // because the two saves write different texts.
            if (now != content) steps.Add("replace");
            content = now;
            steps.Add(path == folder.Path ? "flush folder" : $"flush {Path.GetFileName(path)}");
        }
    }
}
