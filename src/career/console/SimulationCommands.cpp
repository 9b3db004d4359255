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
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "facade/DayResults.h"
#include "facade/News.h"
#include "facade/Training.h"

namespace {
// The printer refers to the console and does not own it, so it must not be kept longer than the
// console exists.
LinePrinter LinePrinterFor(Console& console) {
    return [&console](const std::string& line) { console.PrintLine({line}); };
}

// Turns an argument into a match that is known to be in the table. A wrong number raises an error
// that lists every valid id, so callers need no check of their own.
ConfMatchEnum MatchArgument(const CommandArguments& arguments, std::size_t index) {
    if (const ConfMatch* match = ConfTable<ConfMatch>().GetByID(arguments.Number(index))) return match->Id;
    std::string allowed;
    for (const ConfMatch& row : ConfTable<ConfMatch>().GetList())
        allowed += " " + std::to_string(static_cast<int>(row.Id));
    throw CommandError("there is no match " + arguments.Text(index) + "; the matches are" + allowed);
}

// The settings and the career log that these commands share. They last until the program ends.
class SimulationState {
public:
    // Presses Next up to N times, once by default, and shows what each press brought. The order
    // within a step matters: the date is noted before the press, and printing and logging come
    // before a reload replaces the data that they read.
    void PlaySteps(Console& console, const CommandArguments& arguments) {
        RequireGolfer();
        for (int i = 0; i < arguments.Number(0, 1); ++i) {
            // Kept so that tournaments finished by this step can be told from older ones.
            const Date before = FastLink::Today();
            const GameState result = PressNextButton();
            console.PrintLine({result, " ", FastLink::Today().ToShortChString()});
            // These two results have events, news and a log entry to show. For the others, the
            // line with result and date is all that is printed.
            if (result == GameState::COMMON || result == GameState::NOT_SAVED) {
                for (const auto& event : FastLink::Result().GetEvents()) {
                    console.PrintLine({"day ", event->Day, "  ", event->ToString()});
                }
                for (const MessageBase* message : GameLogic::Message().GetMainMessageList()) {
                    console.PrintLine({"feed  ", message->Message});
                }
                PrintWatchedTournaments(console, before);
                CurrentLog().AddLatestCareerStep(0);
            }
            // Comes before the test for the end, so that the last step of a career is also saved
            // and reloaded when that setting is on.
            ReloadAfterStep(result);
            if (result == GameState::END) return;
        }
    }

    // Lets an AutoPlayer take the steps until the wanted number of seasons is complete or the
    // career ends. Single days are not printed, only watched tournaments and a summary of each
    // season.
    void PlaySeasons(Console& console, const CommandArguments& arguments) {
        RequireGolfer();
        AutoPlayer player(playerKind_);
        // Counts seasons and not steps, so the loop has no step expression: the number goes down
        // below, when the log reports a finished season. With zero or less, nothing is played.
        for (int seasons = arguments.Number(0, 100); seasons > 0;) {
            const Date before = FastLink::Today();
            // Filled in by the automatic player and passed on to the log with the step.
            double cooldownSeconds = 0;
            const GameState result = player.Next(cooldownSeconds);
            // The end of the career prints the summary of all logged seasons and leaves at once,
            // even if more seasons were asked for.
            if (result == GameState::END) {
                PrintCareer(CurrentLog().Seasons(), LinePrinterFor(console));
                console.PrintLine({result});
                return;
            }
            // A failed step stops the command before anything is logged, so the season figures
            // hold completed steps only.
            if (result == GameState::FAILED) throw std::runtime_error("the step failed; the log says why");
            PrintWatchedTournaments(console, before);
            // True when this step completed a season, which is then the last one in the log.
            if (CurrentLog().AddLatestCareerStep(cooldownSeconds)) {
                PrintSeason(CurrentLog().Seasons().back(), LinePrinterFor(console));
                --seasons;
            }
            // The golfer is looked after before the reload, so these changes are already in memory
            // when the records are saved.
            player.ManageGolfer();
            ReloadAfterStep(result);
        }
    }

    void ChoosePlayerKind(Console&, const CommandArguments& arguments) {
        // Takes effect with the next "years" command, which builds its automatic player from this
        // value.
        playerKind_ = arguments.EnumValue<PlayerKind>(0);
    }

    void SetReloadAfterSteps(Console&, const CommandArguments& arguments) {
        // Other words are rejected before the setting is touched, so a typing error leaves it as
        // it was.
        if (arguments.Text(0) != "on" && arguments.Text(0) != "off")
            throw CommandError("'" + arguments.Text(0) + "' is neither on nor off");
        reloadsAfterSteps_ = arguments.Text(0) == "on";
    }

    void WatchMatch(Console&, const CommandArguments& arguments) {
        if (arguments.Text(0) == "all") {
            // A flag and not a filled list: it overrides the watched matches, which stay stored
            // beside it.
            watchesAllMatches_ = true;
        } else {
            watchedMatches_.Add(MatchArgument(arguments, 0));
        }
    }

    void AddScorecardGolfer(Console&, const CommandArguments& arguments) {
        const int golferId = arguments.Number(0);
        // The id is checked now, since an unknown one would simply match nobody later and its card
        // would be missing without a word.
        if (!ConfTable<ConfNpc>().GetByID(golferId)) throw CommandError("there is no golfer " + arguments.Text(0));
        scorecardGolfers_.Add(golferId);
    }

    // Plays one tournament and prints it in full, or plays several and prints averages. It needs
    // no golfer, because the trial brings its own.
    void PlayTournaments(Console& console, const CommandArguments& arguments) {
        const ConfMatchEnum match = MatchArgument(arguments, 0);
        const int stage = arguments.Number(1, 1), times = arguments.Number(2, 1);
        // Empty when no ability was given. An ordinary tournament then gets no extra golfer, while
        // tours and the cup use their default ability.
        const auto ability = arguments.Count() > 3 ? std::optional(arguments.Number(3)) : std::nullopt;
        // Must come before the trial is built. For tours it ensures at least one rule of that
        // level, and the trial divides by the number of those rules to pick one.
        if (!HasStage(match, stage))
            throw CommandError("match " + arguments.Text(0) + " has no stage " + std::to_string(stage));
        // The averages are divided by this number, so zero cannot be allowed.
        if (times < 1) throw CommandError("a tournament is played at least once");
        // The cup has its own path, because it is played round by round with a partner and card
        // offers and yields different figures.
        if (match == ConfMatchEnum::Celebrity) {
            const CupStatistics cups = PlayCelebrityCups(times, ability);
            return console.PrintLine(
                {fmt::format("won {:.0f} %  out in the first round {:.0f} %  {:.1f} offers per round", cups.won,
                             cups.outInFirstRound, cups.offers)});
        }
        // One trial serves all repetitions, because it adds up the figures. While it exists, its
        // temporary golfer is the current one.
        TournamentTrial trial(match, stage, ability);
        for (int i = 0; i < times; ++i) {
            const auto tournament = trial.Play();
            if (times == 1) PrintTournament(*tournament, scorecardGolfers_, LinePrinterFor(console));
        }
        // Tours have the player's golfer in the field even without a given ability, so the line
        // about that golfer is printed for them too.
        const bool hasExtraGolfer = ability || match == ConfMatchEnum::Individual_Tour;
        if (times > 1) PrintStatistics(trial.Statistics(), hasExtraGolfer, LinePrinterFor(console));
    }

private:
    // Must be called before the steps are taken, because they read the date and the records of the
    // current golfer.
    static void RequireGolfer() {
        if (!DataManager::Instance().roleData) throw std::runtime_error("there is no golfer yet");
    }

    // Ordinary matches look up the pair of match and stage. For tours the stage is a level, which
    // several rules may share, so one matching rule is enough.
    static bool HasStage(ConfMatchEnum match, int stage) {
        if (match != ConfMatchEnum::Individual_Tour)
            return ConfTable<ConfScheduleStage>().GetByIDS({match, stage}) != nullptr;
        const auto& tours = ConfTable<ConfIndividualTourRule>().GetList();
        return std::ranges::count(tours, stage, &ConfIndividualTourRule::Level) > 0;
    }

    // Expects figures that are already averaged and scaled: percentages run from 0 to 100, and the
    // ace figure is the number of rounds for one ace, with 0 for none at all.
    static void PrintStatistics(const TournamentStatistics& statistics, bool hasExtraGolfer,
                                const LinePrinter& printLine) {
        printLine(fmt::format("mean round {:+.2f}  winner {:+.1f}  10th {:+.1f}  middle {:+.1f}  last {:+.1f}",
                              statistics.meanRound, statistics.winner, statistics.tenth, statistics.middle,
                              statistics.last));
        printLine(fmt::format(
            "per round {:.2f} birdies, {:.2f} eagles, {:.2f} bogeys, {:.2f} worse holes; one ace in {:.0f} rounds",
            statistics.birdies, statistics.eagles, statistics.bogeys, statistics.worseThanBogey, statistics.aces));
        printLine(fmt::format("ties for the title {:.0f} %  greens {:.0f} %  drives {:.0f} yards", statistics.ties,
                              statistics.greens, statistics.drive));
        if (!hasExtraGolfer) return;
        printLine(fmt::format("the added golfer: {:+.1f}, place {:.1f}, wins {:.0f} %", statistics.extraGolferTotal,
                              statistics.extraGolferPlace, statistics.extraGolferWins));
    }

    // The log of the current golfer. Begins a new one when the golfer has changed.
    CareerLog& CurrentLog() {
        // The first call finds no log, and a later one may find a log of another golfer. In both
        // cases a fresh log is built in place and the former seasons are dropped.
        if (!log_ || loggedRoleId_ != FastLink::RoleId()) {
            log_.emplace();
            loggedRoleId_ = FastLink::RoleId();
        }
        return *log_;
    }

    // Prints the watched tournaments that ended after `before`, including those without the player's golfer.
    void PrintWatchedTournaments(Console& console, Date before) const {
        for (const auto& [matchId, seasons] : FastLink::RoleData().matchData.seasons) {
            if (!watchesAllMatches_ && !watchedMatches_.contains(matchId)) continue;
            for (const auto& season : seasons) {
                for (const auto& tournament : season->schedules) {
                    const BattleData* last = LastBattleData(*tournament);
                    // The last round must lie strictly after the noted date. If a step leads from
                    // the 3rd to the 6th, a final round on the 4th is printed and one on the 3rd
                    // is not. Tournaments without a round are passed over.
                    const bool isNew = tournament->state == MatchState::END && last && last->date > before;
                    if (isNew) PrintTournament(*tournament, scorecardGolfers_, LinePrinterFor(console));
                }
            }
        }
    }

    void ReloadAfterStep(GameState result) const {
        // After a failed step the records are reloaded whatever the setting is, to drop what the
        // step left in memory.
        if (!reloadsAfterSteps_ && result != GameState::FAILED) return;
        // Read before loading, because the same golfer has to be selected again afterwards.
        const int role = FastLink::RoleId();
        // A failed step is not saved, so loading goes back to the last saved records. Otherwise
        // the block writes the step first, and its transaction is over before the load begins.
        if (result != GameState::FAILED) {
            SaveTransaction transaction;
            if (!GameLogic::RoundManager::SaveCareerStep(transaction))
                throw std::runtime_error("the records cannot be written");
        }
        DataManager& data = DataManager::Instance();
        data.LoadData();
        data.ChangeRole(role);
        // Done last, because the effects have to match the golfer who has just been selected.
        GameLogic::TalentMgr().LoadAllTalentEffects();
    }

    PlayerKind playerKind_ = PlayerKind::sensible;
    bool reloadsAfterSteps_ = false;
    bool watchesAllMatches_ = false;
    OrderedSet<ConfMatchEnum> watchedMatches_;
    OrderedSet<int> scorecardGolfers_;
    std::optional<CareerLog> log_;
    // Belongs to log_ and is set together with it; it has no meaning while the log is empty.
    int loggedRoleId_ = 0;
};
}  // namespace

std::vector<ConsoleCommand> SimulationCommands() {
    // Every handler holds a copy of this pointer, so the settings are shared between the commands
    // and live as long as the last handler.
    const auto state = std::make_shared<SimulationState>();
    // Turns a member function into a handler that can be stored in the list. The inner lambda
    // copies the pointer and the function, since the local names are gone once this function
    // returns.
    const auto bindHandler = [&](void (SimulationState::*handler)(Console&, const CommandArguments&)) {
        return [state, handler](Console& console, const CommandArguments& arguments) {
            (*state.*handler)(console, arguments);
        };
    };
    return {
        {"next", "[N]", "presses Next N times; prints the result, the date, the events and the news feed",
         bindHandler(&SimulationState::PlaySteps)},
        {"years", "[N]", "lets an automatic player play N seasons, or until retirement",
         bindHandler(&SimulationState::PlaySeasons)},
        {"player", "careless|sensible|keen", "how well the automatic player looks after the golfer",
         bindHandler(&SimulationState::ChoosePlayerKind)},
        {"reload", "on|off", "saves and reloads all records after every press of Next",
         bindHandler(&SimulationState::SetReloadAfterSteps)},
        {"watch", "MATCH|all", "prints every tournament of the match when it is over",
         bindHandler(&SimulationState::WatchMatch)},
        {"card", "ID", "adds that golfer's scorecard to printed tournaments",
         bindHandler(&SimulationState::AddScorecardGolfer)},
        {"tournament", "MATCH STAGE N [ABILITY]",
         "plays the match's first tournament N times, with an extra golfer of ABILITY if given; for a tour, STAGE is "
         "its "
         "level",
         bindHandler(&SimulationState::PlayTournaments)},
    };
}
