// Server commands simulate faults of the server and of connections, and prepare situations for tests. They come from
// the server's console, a drive file or a test, never over the network.
#include <algorithm>
#include <stdexcept>

#include "core/Text.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfPvpProgress.h"
#include "data/conf/ConfigManger.h"
#include "server/Conquest.h"
#include "server/LeagueServer.h"
#include "server/Progress.h"

using Words = std::vector<std::string>;

// Each row fills exactly one of the two function pointers. RunCommand looks at runOnce first and
// calls runForConnection only if that is null, so a row must not leave both empty.
struct ServerCommand {
    // `arguments` is an example for the help and also sets how many arguments are required: "10001
    // 50" means two. Its numbers are not used as defaults.
    const char *name, *arguments, *help;
    // Called once for each connection that the command is for.
    void (*runForConnection)(LeagueServer& server, Connection& connection, const Words& words);
    void (*runOnce)(LeagueServer& server, const Words& words, const std::string& player) = nullptr;

    // The name counts as a word, so "5 100" gives 3 and an empty string gives 1. RunCommand relies
    // on this to find where a player's name begins.
    std::size_t WordCount() const { return 1 + (*arguments ? Split(arguments, " ").size() : 0); }
    // Only the required arguments are checked, and only for their characters; further words may be
    // a player's name. For "give 1:1:500 Ann" the check covers "1:1:500" and leaves "Ann" alone. A
    // word such as "1:2" passes even where a plain number is needed, so errors can still come up
    // when the word is parsed.
    bool Matches(const Words& words) const {
        if (words[0] != name || words.size() < WordCount()) return false;
        return std::all_of(
            words.begin() + 1, words.begin() + static_cast<std::ptrdiff_t>(WordCount()),
            [](const auto& word) { return !word.empty() && word.find_first_not_of("0123456789.:|-") == word.npos; });
    }

    // ── the commands ──
    static void PrintPlayers(LeagueServer& server, const Words&, const std::string&) {
        for (const auto& connection : server.connections_->All()) {
            const Player* const player = connection->player.get();
            server.Print(player ? std::to_string(player->uid) + "  " + player->Name()
                                : "somebody who has not logged in yet");
        }
        if (server.connections_->All().empty()) server.Print("nobody is here");
    }
    static void GiveItems(LeagueServer& server, Connection& connection, const Words& words) {
        if (!connection.player) return;
        server.Run(std::make_unique<Transaction>(), [&](Transaction& transaction) {
            transaction.Grant(connection.player, ParseItems(words[1]));
            return proto::SUCCESS;
        });
    }
    static void IncreaseCounter(LeagueServer& server, Connection& connection, const Words& words) {
        const int trigger = ParseInt(words[1]);
        // Checked before the player, so an unknown counter is reported even for a connection that
        // has not logged in.
        const bool isKnown =
            ConfTable<ConfPvpAchvTrigger>().GetByID(trigger) || ConfTable<ConfPvpQuestTrigger>().GetByID(trigger);
        if (!isKnown) return server.Print("there is no counter " + words[1]);
        if (!connection.player) return;
        server.Run(std::make_unique<Transaction>(), [&](Transaction& transaction) {
            AddGoalProgress(transaction, connection.player, trigger, ParseInt(words[2]));
            return proto::SUCCESS;
        });
    }
    static void PassHoles(LeagueServer& server, Connection& connection, const Words& words) {
        if (!connection.player) return;
        server.Run(std::make_unique<Transaction>(), [&](Transaction& transaction) {
            SetPassedHoleCount(transaction, connection.player, ParseInt(words[1]));
            return proto::SUCCESS;
        });
    }
    // A template argument instead of a parameter, so that both versions are plain functions that
    // fit the table's function pointer.
    template <bool isDeveloper>
    static void SetDeveloper(LeagueServer& server, Connection& connection, const Words&) {
        if (!connection.player) return;
        server.Run(std::make_unique<Transaction>(), [&](Transaction& transaction) {
            transaction.Change(connection.player);  // otherwise the player's notes would not be saved
            connection.player->notes.set_isdeveloper(isDeveloper);
            return proto::SUCCESS;
        });
    }
    static void ResetSeasons(LeagueServer& server, const Words&, const std::string&) {
        server.Run(std::make_unique<Transaction>(), [&](Transaction& transaction) {
            for (const GameKind kind : {GameKind::Weekly, GameKind::Birdie, GameKind::Green})
                server.TheSeasons().SetSeasonShift(transaction, kind, {});
            return proto::SUCCESS;
        });
    }
    static float ParseDecimal(const std::string& word) {
        float number = 0;
        // Matches lets a word like "|" through, so the failure shows only here. RunCommands
        // catches the exception, prints its text and goes on with the next command.
        if (!TryParse(word, number)) throw std::invalid_argument("not a number: " + word);
        return number;
    }
    static GameOverrides& OverridesOf(Connection& connection) {
        static GameOverrides none;  // for a connection before the login
        // This reads as `player ? overrides : (none = {})`, so a player's overrides are not
        // cleared. What is written to `none` is forgotten at the next call before a login and does
        // not reach a player.
        return connection.player ? connection.player->overrides : none = {};
    }
    // Runs once and stores the name with the code, so the player need not be here yet: "code 5 100
    // Ann" stores 5, 100 and "Ann".
    static void ForceReplyCode(LeagueServer& server, const Words& words, const std::string& player) {
        server.forcedReplyCodes_.push_back({ParseInt(words[1]), ParseInt(words[2]), player});
    }
    static void Restart(LeagueServer& server, const Words&, const std::string&) { server.shouldRestart_ = true; }
    static void SetSearchSeconds(LeagueServer& server, const Words& words, const std::string&) {
        server.opponentSearchSeconds_ = ParseInt(words[1]);
    }
    static void SkipGuidedMatch(LeagueServer& server, const Words&, const std::string&) {
        // The flag is for players who come later, the loop below for those who have logged in; it
        // takes both to reach everybody.
        server.startsWithGuidedMatch_ = false;
        server.Print("done");
        for (const auto& connection : server.connections_->All()) {
            if (!connection->player) continue;
            server.Run(std::make_unique<Transaction>(), [&](Transaction& transaction) {
                transaction.Change(connection->player)
                    .mutable_updatedata()
                    ->mutable_role()
                    ->set_guidebattle(server.Now());
                return proto::SUCCESS;
            });
        }
    }
    static void PrintHelp(LeagueServer& server, const Words&, const std::string&);

    // Only declared here, because ServerCommand is incomplete inside its own definition and an
    // array of it cannot be defined yet. PrintHelp follows the table because its loop needs the
    // array's size.
    static const ServerCommand kCommands[];
};

// The first matching row wins, so names must stay distinct. Rows that run once have nullptr in the
// fourth column; the others leave out the fifth, which is then null by default.
const ServerCommand ServerCommand::kCommands[] = {
    {"who", "", "lists the players who are here", nullptr, &PrintPlayers},
    {"give", "1:1:500", "gives gold or other items, written like rewards in tables", &GiveItems},
    {"count", "10001 50", "adds to a counter: those of quests begin at 1001, those of awards at 10001",
     &IncreaseCounter},
    {"in", "", "the next stroke goes into the hole",
     [](LeagueServer&, Connection& connection, const Words&) { OverridesOf(connection).holesOut = true; }},
    {"tie", "", "the computer opponent ends the match with as many strokes as the player",
     [](LeagueServer&, Connection& connection, const Words&) { OverridesOf(connection).endsInTie = true; }},
    {"wind", "9.5:120", "wind in the next match: speed and direction",
     [](LeagueServer&, Connection& connection, const Words& words) {
         const Words parts = Split(words[1], ":");
         OverridesOf(connection).wind =
             std::array{ParseDecimal(parts[0]), parts.size() > 1 ? ParseDecimal(parts[1]) : 0};
     }},
    {"course", "2007", "the course of the next match",
     [](LeagueServer& server, Connection& connection, const Words& words) {
         const int course = ParseInt(words[1]);
         // Checked before the override is set, so a wrong number leaves an earlier choice in
         // place.
         if (!ConfTable<ConfPvpCourseMap>().GetByIDS({course, 1}))
             return server.Print("there is no course " + words[1]);
         OverridesOf(connection).course = course;
     }},
    {"opponent", "90", "skill of the computer opponent in the next match",
     [](LeagueServer&, Connection& connection, const Words& words) {
         OverridesOf(connection).opponentSkill = ParseInt(words[1]);
     }},
    {"search", "60", "seconds that a search waits for another player before the computer steps in", nullptr,
     &SetSearchSeconds},
    {"played", "", "lets everybody skip the guided first match, also players who come later", nullptr,
     &SkipGuidedMatch},
    {"holes", "17", "passes that many holes of the open conquest course", &PassHoles},
    {"allow", "", "lets a player use the developers' commands, from now on", &SetDeveloper<true>},
    {"forbid", "", "takes that permission back", &SetDeveloper<false>},
    {"seasons", "", "all contests follow the clock again, if developers have moved them", nullptr, &ResetSeasons},
    {"kick", "", "tells the game that another one has logged in with the same account",
     [](LeagueServer&, Connection& connection, const Words&) {
         connection.Send(SocketData{proto::ID_NOTIFY_KICK_OUT, 0, {}}.ToWire());
     }},
    {"drop", "", "closes the connection without a message",
     [](LeagueServer&, Connection& connection, const Words&) { connection.Close("was dropped"); }},
    {"half", "", "sends half a message, then closes the connection",
     [](LeagueServer&, Connection& connection, const Words&) {
         // Cuts the encoded message after 15 bytes, whatever its full length. It has to be sent
         // before the connection is closed.
         connection.Send(SocketData{proto::ID_TEST, 0, "more"}.ToWire().substr(0, 15));
         connection.Close("was cut off");
     }},
    {"mute", "", "keeps the connection open, but neither reads nor sends",
     [](LeagueServer&, Connection& connection, const Words&) { connection.SetPaused(true); }},
    {"unmute", "", "reads and sends again, beginning with what has waited",
     [](LeagueServer&, Connection& connection, const Words&) { connection.SetPaused(false); }},
    {"delay", "3", "delays each reply by this many seconds; 0 ends it",
     [](LeagueServer&, Connection& connection, const Words& words) {
         connection.delaySeconds = ParseDecimal(words[1]);
     }},
    {"code", "5 100", "the next reply to message 5 has the result code 100", nullptr, &ForceReplyCode},
    {"garbage", "", "sends meaningless bytes",
     [](LeagueServer&, Connection& connection, const Words&) { connection.Send(std::string(64, '*')); }},
    {"restart", "", "restarts the server", nullptr, &Restart},
    {"help", "", "lists all commands; a player's name at the end limits a command to that player", nullptr, &PrintHelp},
};

void ServerCommand::PrintHelp(LeagueServer& server, const Words&, const std::string&) {
    for (const ServerCommand& command : kCommands) {
        std::string line = std::string(command.name) + ' ' + command.arguments;
        // Pads to 16 characters so that the help texts line up: "who " grows from 4 to 16. A
        // longer line still gets one space, 20 becoming 21, where a fixed 16 would cut it off.
        line.resize(std::max<std::size_t>(line.size() + 1, 16), ' ');
        server.Print(line + command.help);
    }
}

bool LeagueServer::QueueCommand(const std::string& line) {
    const Words words = Split(Trim(line), " ");
    // RunCommand dereferences the result of its search without a test, so only lines that match
    // may enter the queue. The table is constant, so a match found here still holds when the
    // command runs.
    if (std::ranges::none_of(ServerCommand::kCommands,
                             [&](const ServerCommand& command) { return command.Matches(words); }))
        return false;
    const std::lock_guard lock(commandsMutex_);
    pendingCommands_.push_back(line);
    return true;
}

void LeagueServer::RunCommands() {
    Words lines;
    {
        const std::lock_guard lock(commandsMutex_);
        // Swapping empties the queue and lets the lock end before the commands run, so a slow
        // command does not hold up QueueCommand. Lines queued meanwhile wait for the next call.
        lines.swap(pendingCommands_);
    }
    for (const std::string& line : lines) {
        // The try block is inside the loop, so one failing command does not discard those after
        // it.
        try {
            RunCommand(line);
        } catch (const std::exception& error) {  // for example when a number is too long, or not whole but has to be
            Print(error.what());
        }
    }
}

void LeagueServer::RunCommand(const std::string& line) {
    const Words words = Split(Trim(line), " ");
    const ServerCommand& command = *std::ranges::find_if(
        ServerCommand::kCommands, [&](const auto& candidate) { return candidate.Matches(words); });
    std::string name;
    // The words after the required ones are joined with single spaces: "kick Ann Lee" gives "Ann
    // Lee".
    for (std::size_t i = command.WordCount(); i < words.size(); ++i) name += (name.empty() ? "" : " ") + words[i];
    if (command.runOnce) {
        // The name does not limit these commands here; of them, only ForceReplyCode uses it.
        command.runOnce(*this, words, name);
        return;
    }
    // The loop walks a list of its own, so a command that closes connections, such as "drop", does
    // not change the list under it.
    const auto connections = connections_->All();
    bool hasRun = false;
    for (const auto& connection : connections) {
        // Without a name, the command also reaches connections before their login. With one, those
        // are skipped, as they have no name to compare.
        if (!name.empty() && (!connection->player || connection->player->Name() != name)) continue;
        command.runForConnection(*this, *connection, words);
        // Means that a connection was found, not that the command had an effect: "give" silently
        // does nothing before a login.
        hasRun = true;
    }
    if (!hasRun) Print(name.empty() ? "nobody is here" : "no player here is called " + name);
}
