// Two games on one server play head to head, one of them at a low frame rate. Both must see the same match.
// MATCHES=20 ./test duel_pair plays more matches, and SEED=2 breaks the connections at other moments.
#include <chrono>
#include <cstdlib>
#include <map>
#include <mutex>
#include <random>
#include <regex>
#include <thread>

#include "core/Text.h"
#include "core/i18nManager.h"
#include "data/conf/AutoLoadConf.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfPvpMatches.h"
#include "data/conf/ConfigManger.h"
#include "engine/base/Resources.h"
#include "whole_game/Program.h"
#include "whole_game/ServerProcess.h"

namespace {
// Enters the lobby and waits there, so that the other game can arrive, too.
const std::string kEnterLobbySteps =
    "clock 2026-03-02T09:00:00Z\n" + kUnlockLeagueSteps + R"(press LoadingUI.pvpEnterButton
wait LGMainUI 60
run 8
)";
const std::string kStartMatchSteps = R"(reach LGMainUI.lGMainMatchOSA[0].enterMainMatchButton
press LGMainUI.lGMainMatchOSA[0].enterMainMatchButton
wait LGFightUI 120
tell "golf 50"
)";
const std::string kWaitForEndSteps = "wait LGMatchEndUI 900\nrun 1\n";
const std::string kReadResultSteps = R"(read LGMatchEndUI.myLGMatchEndItem.nameText
read LGMatchEndUI.enemyLGMatchEndItem.nameText
read LGMatchEndUI.myLGMatchEndItem.strikesText
read LGMatchEndUI.enemyLGMatchEndItem.strikesText
read LGMatchEndUI.myLGMatchEndItem.cupChangeText
read LGMatchEndUI.enemyLGMatchEndItem.cupChangeText
reach LGMainUI.lGMainMatchOSA[0].enterMainMatchButton 60
run 4
expect LGFightUI hidden
)";

int RequestedMatchCount(int defaultCount) {
    const char* const requested = std::getenv("MATCHES");
    return requested ? std::atoi(requested) : defaultCount;
}

int RequestedSeed() {
    const char* const requested = std::getenv("SEED");
    return requested ? std::atoi(requested) : 1;
}

// Each game picks the comment on a stroke at random from the variants in a row of the table, so only the row must be
// the same in both. If no row has the text, the distance in it must be the same. A game in which a play-off has just
// begun names the distance of a holed ball, which is 0, instead of commenting on it.
std::string NormalizeComment(const std::string& comment) {
    static const std::regex distance("[0-9]+[.][0-9]");
    const std::string variant = std::regex_replace(comment, distance, "{yards}");
    for (const auto& row : ConfTable<ConfPvpFightMessage1v1>().GetList()) {
        if (!std::ranges::count(Split(row.TextList.Text(), "|"), variant)) continue;
        const bool isHoled = row.EndGroundType == std::to_string(static_cast<int>(ConfPvpGroundTypeEnum::HOLE));
        return isHoled ? "0.0" : "row " + std::to_string(row.Id);
    }
    std::smatch found;
    return std::regex_search(comment, found, distance) ? found.str() : comment;
}

// What one of the two players saw, match by match.
struct PlayerView {
    using TimePoint = std::chrono::steady_clock::time_point;
    struct Match {
        std::map<std::string, std::string> myResult, opponentResult;  // fields of the result screen
        std::string myMarks, opponentMarks;                           // on the map at the end of the match
        std::vector<std::string> myStrokes, opponentStrokes;          // as the speech bubbles comment on them
        std::vector<TimePoint> myStrokeTimes, opponentStrokeTimes;
    };
    std::vector<Match> matches{1};
    std::string gold;  // at the end
    ProgramResult result;

    void ParseLine(const std::string& line) {
        const auto colon = line.find(": ");
        if (colon == line.npos) return;
        const std::string widget = line.substr(0, colon), text(Trim(std::string_view(line).substr(colon + 2)));
        const std::string row = "LGMatchEndItem.";
        Match& match = matches.back();
        if (const auto at = widget.find(row); at != widget.npos) {
            (widget.find("enemy") == widget.npos ? match.myResult
                                                 : match.opponentResult)[widget.substr(at + row.size())] = text;
            if (widget.ends_with("enemyLGMatchEndItem.cupChangeText")) matches.emplace_back();
        } else if (widget.ends_with("moneyText")) {
            gold = text;
        } else if (widget == "BigMap.blueMarkLayer") {
            match.myMarks = text;
        } else if (widget == "BigMap.redMarkLayer") {
            match.opponentMarks = text;
        } else if (widget == "ShotTalk.myParText") {
            AddStroke(text, match.myStrokes, match.myStrokeTimes);
        } else if (widget == "ShotTalk.enemyParText") {
            AddStroke(text, match.opponentStrokes, match.opponentStrokeTimes);
        } else if (widget == "ShotTalk.myContentText" && !match.myStrokes.empty()) {
            if (!text.empty()) match.myStrokes.back() = text;  // the letters come one after another
        } else if (widget == "ShotTalk.enemyContentText" && !match.opponentStrokes.empty()) {
            if (!text.empty()) match.opponentStrokes.back() = text;
        }
    }

private:
    static void AddStroke(const std::string& number, std::vector<std::string>& strokes, std::vector<TimePoint>& times) {
        if (number.empty() || number == "#" + std::to_string(strokes.size())) return;
        strokes.emplace_back();
        times.push_back(std::chrono::steady_clock::now());
        EXPECT_EQ(number, "#" + std::to_string(strokes.size())) << "a stroke was skipped";
    }
};

class DuelPair : public testing::Test {
protected:
    DuelPair() {
        Resources::SetRoots({std::string(BUILD_FOLDER) + "/assets", "assets"});
        i18nManager::LoadTxtByLanguage();
        AutoLoadConf::LoadAll();
        server_.ReadUntil("Servers.json'\n");
        server_.SendCommand("played\n");
        // Seconds to wait for the other player. With the default of 5, a computer golfer would step in while a broken
        // connection keeps one player from the lobby.
        server_.SendCommand("search 100\n");
    }

    // Both games play this many matches with the same steps. Each `stats` step calls `onStats`, in the thread that
    // reads the output of that game.
    std::array<PlayerView, 2> Play(const std::string& matchSteps, int matches,
                                   const std::function<void()>& onStats = {}) {
        std::string steps = kEnterLobbySteps;
        for (int i = 0; i < matches; ++i) steps += kStartMatchSteps + matchSteps + kReadResultSteps;
        steps += "read LGMainUI.lGAllResourceItem.moneyText\n";
        const std::string arguments =
            " --services " + folder_ / "s/Servers.json" + " --pace " + std::to_string(kPace) + " --frames ";
        const Program fastGame(arguments + "60"), slowGame(arguments + "20");
        std::array<PlayerView, 2> views;
        const auto drivePlayer = [&](const Program& program, PlayerView& view) {
            view.result = program.Drive(steps, [&](const std::string& line) {
                if (line.starts_with("stats: ")) return onStats();
                view.ParseLine(line);
                // The server may still ignore this player because of an earlier "mute". Then the press for the next
                // match would be lost.
                const std::string playerNameField = "LGMatchEndUI.myLGMatchEndItem.nameText:";
                if (line.starts_with(playerNameField))
                    server_.SendCommand("unmute" + line.substr(playerNameField.size()));
            });
        };
        std::thread firstThread([&] { drivePlayer(fastGame, views[0]); }),
            secondThread([&] { drivePlayer(slowGame, views[1]); });
        for (int player = 0; player < 2; ++player) server_.ReadUntil(" is here\n");
        server_.SendCommand("give 1:1:700\n");  // enough to lose 20 matches
        firstThread.join();
        secondThread.join();
        for (PlayerView& view : views) {
            EXPECT_EQ(view.result.exitCode, 0) << view.result.output;
            view.matches.pop_back();
            EXPECT_EQ(view.matches.size(), static_cast<std::size_t>(matches));
        }
        return views;
    }

    // A match costs each player 50 gold, and its winner gets 100. At midnight (UTC), the server also pays for completed
    // quests, so then the gold is not checked.
    void ExpectCorrectGold(const std::array<PlayerView, 2>& views) const {
        using std::chrono::floor, std::chrono::days, std::chrono::system_clock;
        const auto serverTime = startTime_ + kPace * (system_clock::now() - startTime_);
        if (floor<days>(serverTime) != floor<days>(startTime_)) return;
        for (const PlayerView& view : views) {
            int gold = 1000;
            for (const PlayerView::Match& match : view.matches)
                gold += ParseInt(match.myResult.at("cupChangeText")) > 0 ? 50 : -50;
            EXPECT_EQ(Replace(view.gold, ",", ""), std::to_string(gold));
        }
        EXPECT_NE(views[0].gold, "");
    }

    static constexpr int kPace = 10;  // seconds of game time per second
    const std::chrono::system_clock::time_point startTime_ = std::chrono::system_clock::now();
    TempFolder folder_;
    ServerProcess server_{folder_ / "s", FirstOfTwoFreePorts(), std::to_string(kPace)};
};

TEST_F(DuelPair, BothPlayersSeeTheSameMatches) {
    std::string readComments;  // steps that read the comments, for longer than any match takes
    for (int i = 0; i < 400; ++i) {
        readComments += "run 0.25\n";
        for (const char* field : {"myParText", "myContentText", "enemyParText", "enemyContentText"})
            readComments += std::string("read ShotTalk.") + field + "\n";
    }
    const auto views = Play(readComments + kWaitForEndSteps + "read BigMap.blueMarkLayer\nread BigMap.redMarkLayer\n",
                            RequestedMatchCount(3));
    ASSERT_FALSE(HasFailure());
    std::string marks;
    for (std::size_t i = 0; i < views[0].matches.size(); ++i) {
        SCOPED_TRACE("match " + std::to_string(i + 1));
        for (const int player : {0, 1}) {
            const PlayerView::Match &myMatch = views[player].matches[i], &opponentMatch = views[1 - player].matches[i];
            EXPECT_EQ(myMatch.myResult, opponentMatch.opponentResult);
            EXPECT_EQ(myMatch.myMarks, opponentMatch.opponentMarks);
            marks += myMatch.myMarks;
            ASSERT_EQ(myMatch.myStrokes.size(), opponentMatch.opponentStrokes.size());
            EXPECT_FALSE(myMatch.myStrokes.empty());
            for (std::size_t stroke = 0; stroke < myMatch.myStrokes.size(); ++stroke) {
                EXPECT_EQ(NormalizeComment(myMatch.myStrokes[stroke]),
                          NormalizeComment(opponentMatch.opponentStrokes[stroke]));
                if (stroke > 0)
                    EXPECT_GT(opponentMatch.opponentStrokeTimes[stroke], myMatch.myStrokeTimes[stroke - 1])
                        << "seen too early";
            }
        }
    }
    EXPECT_NE(marks, "");
    ExpectCorrectGold(views);
}

// Whatever happens to the connections, both games show the same result in the end, and nobody pays or wins twice. A
// player who comes back after the end sees the result without the hole behind it.
TEST_F(DuelPair, BothPlayersSeeTheSameResultAfterConnectionErrors) {
    std::string matchSteps;
    for (int i = 0; i < 40; ++i) matchSteps += "run 1\nstats\n";
    std::mutex mutex;
    std::minstd_rand random(static_cast<unsigned>(RequestedSeed()));
    std::string sentCommands;
    const auto views = Play(matchSteps + kWaitForEndSteps, RequestedMatchCount(3), [&] {
        const std::lock_guard lock(mutex);
        if (random() % 15 != 0) return;
        const char* const connectionCommands[] = {"restart", "drop", "half", "mute", "delay 3"};
        const std::size_t commandIndex = random() % std::size(connectionCommands);
        const std::string target = commandIndex == 0 ? "" : " Golfer " + std::to_string(random() % 2 + 1);
        server_.SendCommand(connectionCommands[commandIndex] + target + "\n");
        sentCommands += connectionCommands[commandIndex] + target + "; ";
    });
    SCOPED_TRACE("SEED=" + std::to_string(RequestedSeed()) + ": " + sentCommands);
    ASSERT_FALSE(HasFailure());
    for (std::size_t i = 0; i < views[0].matches.size(); ++i) {
        SCOPED_TRACE("match " + std::to_string(i + 1));
        for (const int player : {0, 1})
            EXPECT_EQ(views[player].matches[i].myResult, views[1 - player].matches[i].opponentResult);
    }
    ExpectCorrectGold(views);
}
}  // namespace
