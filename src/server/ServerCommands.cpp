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

struct ServerCommand {
    const char *name, *arguments, *help;
    // Called once for each connection that the command is for.
    void (*run)(LeagueServer& server, Connection& link, const Words& words);
    void (*runOnce)(LeagueServer& server, const Words& words, const std::string& player) = nullptr;

    std::size_t Length() const { return 1 + (*arguments ? Split(arguments, " ").size() : 0); }
    bool Fits(const Words& words) const {
        if (words[0] != name || words.size() < Length()) return false;
        return std::all_of(
            words.begin() + 1, words.begin() + static_cast<std::ptrdiff_t>(Length()),
            [](const auto& word) { return !word.empty() && word.find_first_not_of("0123456789.:|-") == word.npos; });
    }

    // ── the commands ──
    static void Who(LeagueServer& server, const Words&, const std::string&) {
        for (const auto& link : server.links_->All()) {
            const Player* const player = link->player.get();
            server.Print(player ? std::to_string(player->uid) + "  " + player->Name()
                                : "somebody who has not logged in yet");
        }
        if (server.links_->All().empty()) server.Print("nobody is here");
    }
    static void Give(LeagueServer& server, Connection& link, const Words& words) {
        if (!link.player) return;
        server.Run(std::make_unique<Transaction>(), [&](Transaction& transaction) {
            transaction.Grant(link.player, ReadItems(words[1]));
            return proto::SUCCESS;
        });
    }
    static void Add(LeagueServer& server, Connection& link, const Words& words) {
        const int trigger = ParseInt(words[1]);
        const bool isKnown =
            ConfTable<ConfPvpAchvTrigger>().GetByID(trigger) || ConfTable<ConfPvpQuestTrigger>().GetByID(trigger);
        if (!isKnown) return server.Print("there is no counter " + words[1]);
        if (!link.player) return;
        server.Run(std::make_unique<Transaction>(), [&](Transaction& transaction) {
            Count(transaction, link.player, trigger, ParseInt(words[2]));
            return proto::SUCCESS;
        });
    }
    static void Holes(LeagueServer& server, Connection& link, const Words& words) {
        if (!link.player) return;
        server.Run(std::make_unique<Transaction>(), [&](Transaction& transaction) {
            SetPassedConquestHoles(transaction, link.player, ParseInt(words[1]));
            return proto::SUCCESS;
        });
    }
    template <bool may>
    static void Allow(LeagueServer& server, Connection& link, const Words&) {
        if (!link.player) return;
        server.Run(std::make_unique<Transaction>(), [&](Transaction& transaction) {
            transaction.Change(link.player);  // otherwise the player's notes would not be saved
            link.player->notes.set_isdeveloper(may);
            return proto::SUCCESS;
        });
    }
    static void ResetSeasons(LeagueServer& server, const Words&, const std::string&) {
        server.Run(std::make_unique<Transaction>(), [&](Transaction& transaction) {
            for (const GameKind kind : {GameKind::Weekly, GameKind::Birdie, GameKind::Green})
                server.TheSeasons().Shift(transaction, kind, {});
            return proto::SUCCESS;
        });
    }
    static float Decimal(const std::string& word) {
        float number = 0;
        if (!TryParse(word, number)) throw std::invalid_argument("not a number: " + word);
        return number;
    }
    static GameOverrides& OverridesOf(Connection& link) {
        static GameOverrides none;  // for a connection before the login
        return link.player ? link.player->overrides : none = {};
    }
    static void Code(LeagueServer& server, const Words& words, const std::string& player) {
        server.codes_.push_back({ParseInt(words[1]), ParseInt(words[2]), player});
    }
    static void Restart(LeagueServer& server, const Words&, const std::string&) { server.restarts_ = true; }
    static void SetSearchSeconds(LeagueServer& server, const Words& words, const std::string&) {
        server.searchSeconds_ = ParseInt(words[1]);
    }
    static void Played(LeagueServer& server, const Words&, const std::string&) {
        server.guides_ = false;
        server.Print("done");
        for (const auto& link : server.links_->All()) {
            if (!link->player) continue;
            server.Run(std::make_unique<Transaction>(), [&](Transaction& transaction) {
                transaction.Change(link->player).mutable_updatedata()->mutable_role()->set_guidebattle(server.Now());
                return proto::SUCCESS;
            });
        }
    }
    static void Help(LeagueServer& server, const Words&, const std::string&);

    static const ServerCommand kAll[];
};

const ServerCommand ServerCommand::kAll[] = {
    {"who", "", "lists the players who are here", nullptr, &Who},
    {"give", "1:1:500", "gives gold or other items, written like rewards in tables", &Give},
    {"count", "10001 50", "adds to a counter: those of quests begin at 1001, those of awards at 10001", &Add},
    {"in", "", "the next stroke goes into the hole",
     [](LeagueServer&, Connection& link, const Words&) { OverridesOf(link).holesOut = true; }},
    {"tie", "", "the computer opponent ends the match with as many strokes as the player",
     [](LeagueServer&, Connection& link, const Words&) { OverridesOf(link).endsInTie = true; }},
    {"wind", "9.5:120", "wind in the next match: speed and direction",
     [](LeagueServer&, Connection& link, const Words& words) {
         const Words parts = Split(words[1], ":");
         OverridesOf(link).wind = std::array{Decimal(parts[0]), parts.size() > 1 ? Decimal(parts[1]) : 0};
     }},
    {"course", "2007", "the course of the next match",
     [](LeagueServer& server, Connection& link, const Words& words) {
         const int course = ParseInt(words[1]);
         if (!ConfTable<ConfPvpCourseMap>().GetByIDS({course, 1}))
             return server.Print("there is no course " + words[1]);
         OverridesOf(link).course = course;
     }},
    {"opponent", "90", "skill of the computer opponent in the next match",
     [](LeagueServer&, Connection& link, const Words& words) { OverridesOf(link).opponentSkill = ParseInt(words[1]); }},
    {"search", "60", "seconds that a search waits for another player before the computer steps in", nullptr,
     &SetSearchSeconds},
    {"played", "", "lets everybody skip the guided first match, also players who come later", nullptr, &Played},
    {"holes", "17", "passes that many holes of the open conquest course", &Holes},
    {"allow", "", "lets a player use the developers' commands, from now on", &Allow<true>},
    {"forbid", "", "takes that permission back", &Allow<false>},
    {"seasons", "", "all contests follow the clock again, if developers have moved them", nullptr, &ResetSeasons},
    {"kick", "", "tells the game that another one has logged in with the same account",
     [](LeagueServer&, Connection& link, const Words&) {
         link.Send(SocketData{proto::ID_NOTIFY_KICK_OUT, 0, {}}.ToWire());
     }},
    {"drop", "", "closes the connection without a message",
     [](LeagueServer&, Connection& link, const Words&) { link.Close("was dropped"); }},
    {"half", "", "sends half a message, then closes the connection",
     [](LeagueServer&, Connection& link, const Words&) {
         link.Send(SocketData{proto::ID_TEST, 0, "more"}.ToWire().substr(0, 15));
         link.Close("was cut off");
     }},
    {"mute", "", "keeps the connection open, but neither reads nor sends",
     [](LeagueServer&, Connection& link, const Words&) { link.SetPaused(true); }},
    {"unmute", "", "reads and sends again, beginning with what has waited",
     [](LeagueServer&, Connection& link, const Words&) { link.SetPaused(false); }},
    {"delay", "3", "delays each reply by this many seconds; 0 ends it",
     [](LeagueServer&, Connection& link, const Words& words) { link.delay = Decimal(words[1]); }},
    {"code", "5 100", "the next reply to message 5 has the result code 100", nullptr, &Code},
    {"garbage", "", "sends meaningless bytes",
     [](LeagueServer&, Connection& link, const Words&) { link.Send(std::string(64, '*')); }},
    {"restart", "", "restarts the server", nullptr, &Restart},
    {"help", "", "lists all commands; a player's name at the end limits a command to that player", nullptr, &Help},
};

void ServerCommand::Help(LeagueServer& server, const Words&, const std::string&) {
    for (const ServerCommand& order : kAll) {
        std::string line = std::string(order.name) + ' ' + order.arguments;
        line.resize(std::max<std::size_t>(line.size() + 1, 16), ' ');
        server.Print(line + order.help);
    }
}

bool LeagueServer::QueueCommand(const std::string& line) {
    const Words words = Split(Trim(line), " ");
    if (std::ranges::none_of(ServerCommand::kAll, [&](const ServerCommand& order) { return order.Fits(words); }))
        return false;
    const std::lock_guard lock(ordersMutex_);
    orders_.push_back(line);
    return true;
}

void LeagueServer::RunCommands() {
    Words lines;
    {
        const std::lock_guard lock(ordersMutex_);
        lines.swap(orders_);
    }
    for (const std::string& line : lines) {
        try {
            RunCommand(line);
        } catch (const std::exception& fault) {  // for example when a number is too long, or "1.5" but has to be whole
            Print(fault.what());
        }
    }
}

void LeagueServer::RunCommand(const std::string& line) {
    const Words words = Split(Trim(line), " ");
    const ServerCommand& order =
        *std::ranges::find_if(ServerCommand::kAll, [&](const auto& known) { return known.Fits(words); });
    std::string name;
    for (std::size_t i = order.Length(); i < words.size(); ++i) name += (name.empty() ? "" : " ") + words[i];
    if (order.runOnce) {
        order.runOnce(*this, words, name);
        return;
    }
    const auto all = links_->All();
    bool found = false;
    for (const auto& link : all) {
        if (!name.empty() && (!link->player || link->player->Name() != name)) continue;
        order.run(*this, *link, words);
        found = true;
    }
    if (!found) Print(name.empty() ? "nobody is here" : "no player here is called " + name);
}
