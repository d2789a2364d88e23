namespace Tillory.Core.Controller.State;

/// <summary>What this game knows of its copy in the cloud.</summary>
public sealed class PlayerStateControllerState : XmlNodeSerializable<PlayerStateControllerState>
{
    /// <summary>Enough for a machine that was left alone for some weeks.</summary>
    private const int MaxExchanges = 400;

    /// <summary>The version last exchanged; -1 for none.</summary>
    [Saved("last_updated_version")] public int LastUpdatedVersion { get; set; } = -1;

    /// <summary>
    /// The <see cref="FarmGlance.Mark"/> of the farm at each of the last exchanges, the newest first, with spaces between them. Behind the newest, which may be
    /// missing, also those of farms that were sent, and to which no answer came.
    /// </summary>
    [Saved("exchanged", SkipDefault = true)] public string Exchanges { get; private set; } = "";

    /// <summary>The marks of farms that gave way to this one, and of all that those knew. They may still lie on other machines, or be on their way to the cloud.</summary>
    [Saved("rivals", SkipDefault = true)] public string Rivals { get; private set; } = "";

    /// <summary>
    /// The mark of the last farm that gave way to this one although it knew it, as when the player takes an older farm back, or the support brings one back. From
    /// then on this is another one, which nobody knows yet.
    /// </summary>
    [Saved("chosen_over", SkipDefault = true)] public string ChosenOver { get; private set; } = "";

    /// <summary>The reward for the first login was given.</summary>
    [Saved("login_reward_received")] public bool LoginRewardReceived { get; set; }

    public void AddExchange(string mark) =>
        Exchanges = string.Join(' ', Exchanges.Split(' ', StringSplitOptions.RemoveEmptyEntries).Prepend(mark).Distinct().Take(MaxExchanges));

    /// <summary>To be called before it is sent: the game may end at any moment, and the farm arrive all the same.</summary>
    public void NoteSent(string mark)
    {
        string[] marks = Exchanges.Split(' ');
        if (!marks.Contains(mark)) Exchanges = string.Join(' ', [marks[0], mark, .. marks.Skip(1).Take(MaxExchanges - 2)]);
    }

    /// <summary>The other one gives way to this farm, and will do so wherever they meet.</summary>
    public void Outlive(FarmGlance here, FarmGlance other)
    {
        if (here.IsChangedExternally || other.Knows(here)) ChosenOver = other.Mark;
        Rivals = string.Join(' ', other.KnownMarks.Concat(Rivals.Split(' ')).Except(Exchanges.Split(' ').Append("")).Take(MaxExchanges));
    }

    public bool IsLastExchange(string mark) => Exchanges.Split(' ')[0] == mark;

    /// <summary>The cloud is another player's now. What this farm has grown out of stays true, but what lies there has not given way to it.</summary>
    public void ForgetLastExchange()
    {
        Exchanges = $" {Exchanges.Trim()}".TrimEnd();
        Rivals = "";
    }
}
