using System.Runtime.CompilerServices;
using System.Text;
using System.Xml;
using QN.Configs;

namespace Tillory.Tests;

/// <summary>The game on a new device: no saved game, no settings. Saved documents are plain XML.</summary>
public abstract class GameTest : WorldTest
{
    private const string Resources = "resources.bundle";

    protected GameTest()
    {
        FarmContext.DeviceStorage.DeleteAll();
        foreach (string file in Directory.GetFiles(AppPaths.Data)) File.Delete(file);
        foreach (string folder in Directory.GetDirectories(AppPaths.Data)) Directory.Delete(folder, recursive: true);
        Configs.SetBuildType(BuildType.INT);
    }

    /// <summary>The player closes the game and opens it again.</summary>
    protected static GameState Start(BuildType type = BuildType.INT, TimeProvider? clock = null)
    {
        World.Start();
        Time.Calendar = clock ?? TimeProvider.System;
        Configs.SetBuildType(type);
        if (File.Exists(PathOf(Resources))) Assets.Open(AppPaths.Data);
        return FarmContext.OpenSavedGame();
    }

    /// <summary>The same, after a server has sent these configs.</summary>
    protected static GameState StartWithDownloaded(params (string File, string Text)[] configs)
    {
        foreach ((string file, string text) in configs) File.WriteAllText(PathOf(file), text);
        IEnumerable<string> entries = configs.Select(static config => $"<config name='{config.File}' crc32='{HashUtils.Crc32String(config.Text)}'/>");
        File.WriteAllText(PathOf("configs.xml"), $"<root client='{FarmContext.Version.ClientUniqueVer}'>{string.Concat(entries)}</root>");
        Environment.SetEnvironmentVariable("TILLORY_CdnAddress", "http://127.0.0.1:1");
        GameState state = Start();
        Environment.SetEnvironmentVariable("TILLORY_CdnAddress", null);
        return state;
    }

    /// <summary>Lets the game come with these texts: "Configs/Main/DefsConfig" and the like. Takes effect with the next start.</summary>
    protected static void Embed(params (string Path, string Text)[] texts)
    {
        Assets.Close();
        BundleFile.Write(PathOf(Resources), "resources", [], [.. texts.Select(static text => (AssetKind.Text, text.Path, Encoding.UTF8.GetBytes(text.Text)))]);
    }

    /// <summary>A config as the game reads it.</summary>
    /// <param name="content">What stands below the document's root.</param>
    protected static T ReadConfig<T>(string content) where T : IConfig, new()
    {
        var document = new XmlDocument();
        document.LoadXml($"<root>{content}</root>");
        var config = new T();
        Assert.True(config.Load(document.DocumentElement!));
        return config;
    }

    /// <summary>One of the game's own configs.</summary>
    protected static T Load<T>() where T : IConfig, new()
    {
        using BundleFile built = BundleFile.Open(Path.Combine(BuiltContent(), Resources));
        var document = new XmlDocument();
        document.LoadXml(Encoding.UTF8.GetString(built.Read(built.Entries.Single(static entry => entry.Name.EndsWith("/" + typeof(T).Name)
            && entry.Name.StartsWith("Configs/")))));
        return ReadConfig<T>(document.DocumentElement!.InnerXml);
    }

    /// <summary>Of a file in the data folder. What the game has saved until now is in it.</summary>
    protected static string PathOf(string file)
    {
        GameState.SafeInstance?.FinishSaving();
        return Path.Combine(AppPaths.Data, file);
    }

    private static string BuiltContent([CallerFilePath] string file = "") => Path.Combine(Path.GetDirectoryName(file)!, "..", "..", "..", "build", "content");
}
