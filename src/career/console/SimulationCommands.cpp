// Console commands that play days, seasons, whole careers and single tournaments.
#include <fmt/format.h>

#include <algorithm>
#include <memory>
#include <optional>

#include "career/console/AutoPlayer.h"
#include "career/console/CareerLog.h"
#include "career/console/Commands.h"
#include "career/console/Console.h"
#include "career/console/PrintTournament.h"
#include "career/console/TournamentTrial.h"
#include "career/sim/RoundManager.h"
#include "career/sim/Schedules.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "facade/DayResults.h"

namespace {
LinePrinter To(Console& console) {
    return [&console](const std::string& line) { console.PrintLine({line}); };
}

ConfMatchEnum Match(const CommandArguments& words, std::size_t index) {
    if (ConfTable<ConfMatch>().GetByID(words.Number(index))) return static_cast<ConfMatchEnum>(words.Number(index));
    std::string allowed;
    for (const ConfMatch& row : ConfTable<ConfMatch>().GetList()) allowed += " " + std::to_string(row.Id);
    throw CommandError("there is no match " + words.Text(index) + "; the matches are" + allowed);
}

// The settings and the career log that these commands share. They last until the program ends.
class Session {
public:
    void Next(Console& console, const CommandArguments& words) {
        RequireGolfer();
        for (int i = 0; i < words.Number(0, 1); ++i) {
            const Date before = FastLink::Today();
            const GameState result = PressNext();
            console.PrintLine({result, " ", FastLink::Today().ToShortChString()});
            if (result == GameState::COMMON || result == GameState::NOT_SAVED) {
                for (const auto& event : FastLink::Result().GetEvents()) {
                    console.PrintLine({"day ", event->Day, "  ", event->ToString()});
                }
                for (const MessageBase* message : GameLogic::Message().GetMainMessageList()) {
                    console.PrintLine({"feed  ", message->Message});
                }
                Watch(console, before);
                Log().AddCareerStep(0);
            }
            ReloadAfterStep(result);
            if (result == GameState::END) return;
        }
    }

    void Years(Console& console, const CommandArguments& words) {
        RequireGolfer();
        AutoPlayer player(playerKind_);
        for (int seasons = words.Number(0, 100); seasons > 0;) {
            const Date before = FastLink::Today();
            double waited = 0;
            const GameState result = player.Next(waited);
            if (result == GameState::END) {
                PrintCareer(Log().Seasons(), To(console));
                console.PrintLine({result});
                return;
            }
            if (result == GameState::FAILED) throw std::runtime_error("the step failed; the log says why");
            Watch(console, before);
            if (Log().AddCareerStep(waited)) {
                PrintSeason(Log().Seasons().back(), To(console));
                --seasons;
            }
            player.ManageGolfer();
            ReloadAfterStep(result);
        }
    }

    void Player(Console&, const CommandArguments& words) { playerKind_ = words.Name<PlayerKind>(0); }

    void Reload(Console&, const CommandArguments& words) {
        if (words.Text(0) != "on" && words.Text(0) != "off")
            throw CommandError("'" + words.Text(0) + "' is neither on nor off");
        reload_ = words.Text(0) == "on";
    }

    void WatchMatch(Console&, const CommandArguments& words) {
        if (words.Text(0) == "all") {
            watchAll_ = true;
        } else {
            watched_.Add(Match(words, 0));
        }
    }

    void Card(Console&, const CommandArguments& words) {
        const int golfer = words.Number(0);
        if (!ConfTable<ConfNpc>().GetByID(golfer)) throw CommandError("there is no golfer " + words.Text(0));
        cards_.Add(golfer);
    }

    void Event(Console& console, const CommandArguments& words) {
        const ConfMatchEnum match = Match(words, 0);
        const int stage = words.Number(1, 1), times = words.Number(2, 1);
        const auto ability = words.Count() > 3 ? std::optional(words.Number(3)) : std::nullopt;
        if (!HasStage(match, stage))
            throw CommandError("match " + words.Text(0) + " has no stage " + std::to_string(stage));
        if (times < 1) throw CommandError("an event is played at least once");
        if (match == ConfMatchEnum::Celebrity) {
            const CupStatistics cups = PlayCups(times, ability);
            return console.PrintLine(
                {fmt::format("won {:.0f} %  out in the first round {:.0f} %  {:.1f} offers per round", cups.won,
                             cups.outInFirstRound, cups.offers)});
        }
        TournamentTrial trial(match, stage, ability);
        for (int i = 0; i < times; ++i) {
            const auto event = trial.Play();
            if (times == 1) PrintTournament(*event, cards_, To(console));
        }
        const bool isAdded = ability || match == ConfMatchEnum::Individual_Tour;
        if (times > 1) PrintStatistics(trial.Statistics(), isAdded, To(console));
    }

private:
    static void RequireGolfer() {
        if (!DataManager::Instance().roleData) throw std::runtime_error("there is no golfer yet");
    }

    static bool HasStage(ConfMatchEnum match, int stage) {
        if (match != ConfMatchEnum::Individual_Tour)
            return ConfTable<ConfScheduleStage>().GetByIDS({static_cast<int>(match), stage}) != nullptr;
        const auto& tours = ConfTable<ConfIndividualTourRule>().GetList();
        return std::ranges::count(tours, stage, &ConfIndividualTourRule::Level) > 0;
    }

    static void PrintStatistics(const TournamentStatistics& p, bool added, const LinePrinter& say) {
        say(fmt::format("mean round {:+.2f}  winner {:+.1f}  10th {:+.1f}  middle {:+.1f}  last {:+.1f}", p.meanRound,
                        p.winner, p.tenth, p.middle, p.last));
        say(fmt::format(
            "per round {:.2f} birdies, {:.2f} eagles, {:.2f} bogeys, {:.2f} worse holes; one ace in {:.0f} rounds",
            p.birdies, p.eagles, p.bogeys, p.worseThanBogey, p.aces));
        say(fmt::format("ties for the title {:.0f} %  greens {:.0f} %  drives {:.0f} yards", p.ties, p.greens,
                        p.drive));
        if (!added) return;
        say(fmt::format("the added golfer: {:+.1f}, place {:.1f}, wins {:.0f} %", p.extraGolferTotal,
                        p.extraGolferPlace, p.extraGolferWins));
    }

    // The log of the current golfer. Begins a new one when the golfer has changed.
    CareerLog& Log() {
        if (!log_ || role_ != FastLink::RoleId()) {
            log_.emplace();
            role_ = FastLink::RoleId();
        }
        return *log_;
    }

    // Prints the watched tournaments that ended after `before`, including those without the player's golfer.
    void Watch(Console& console, Date before) const {
        for (const auto& [matchId, seasons] : FastLink::RoleData().matchData.seasons) {
            if (!watchAll_ && !watched_.contains(matchId)) continue;
            for (const auto& season : seasons) {
                for (const auto& event : season->schedules) {
                    const BattleData* last = LastBattleData(*event);
                    const bool isNew = event->state == MatchState::END && last && last->date > before;
                    if (isNew) PrintTournament(*event, cards_, To(console));
                }
            }
        }
    }

    void ReloadAfterStep(GameState result) const {
        if (!reload_ && result != GameState::FAILED) return;
        const int role = FastLink::RoleId();
        if (result != GameState::FAILED) {
            SaveTransaction hold;
            if (!GameLogic::RoundManager::SaveCareerStep(hold))
                throw std::runtime_error("the records cannot be written");
        }
        DataManager& data = DataManager::Instance();
        data.LoadData();
        data.ChangeRole(role);
        GameLogic::TalentMgr().LoadAllTalentEffects();
    }

    PlayerKind playerKind_ = PlayerKind::sensible;
    bool reload_ = false;
    bool watchAll_ = false;
    OrderedSet<ConfMatchEnum> watched_;
    OrderedSet<int> cards_;
    std::optional<CareerLog> log_;
    int role_ = 0;
};
}  // namespace

std::vector<ConsoleCommand> SimulationCommands() {
    const auto session = std::make_shared<Session>();
    const auto call = [&](void (Session::*word)(Console&, const CommandArguments&)) {
        return [session, word](Console& console, const CommandArguments& words) { (*session.*word)(console, words); };
    };
    return {
        {"next", "[N]", "presses Next N times; prints the result, the date, the events and the news feed",
         call(&Session::Next)},
        {"years", "[N]", "lets an automatic player play N seasons, or until retirement", call(&Session::Years)},
        {"player", "careless|sensible|keen", "how well the automatic player looks after the golfer",
         call(&Session::Player)},
        {"reload", "on|off", "saves and reloads all records after every press of Next", call(&Session::Reload)},
        {"watch", "MATCH|all", "prints every event of the match when it is over", call(&Session::WatchMatch)},
        {"card", "ID", "adds that golfer's scorecard to printed events", call(&Session::Card)},
        {"event", "MATCH STAGE N [ABILITY]",
         "plays the match's first event N times, with an extra golfer of ABILITY if given; for a tour, STAGE is its "
         "level",
         call(&Session::Event)},
    };
}
