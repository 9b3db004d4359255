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
#include "data/conf/ConfPvpMatches.h"
#include "data/conf/ConfigManger.h"
#include "engine/base/Resources.h"
#include "whole_game/Program.h"
#include "whole_game/Server.h"

namespace {
// Enters the lobby and waits there, so that the other game can arrive, too.
const std::string kEnterLobbySteps = "clock 2026-03-02T09:00:00Z\n" + kUnlockLeague + R"(press LoadingUI.pvpEnterButton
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

int Matches(int usual) {
    const char* const wanted = std::getenv("MATCHES");
    return wanted ? std::atoi(wanted) : usual;
}

int Seed() {
    const char* const wanted = std::getenv("SEED");
    return wanted ? std::atoi(wanted) : 1;
}

// Each game picks the comment on a stroke at random from the variants in a row of the table, so only the row must be
// the same in both. If no row has the text, the distance in it must be the same.
std::string Meaning(const std::string& comment) {
    static const std::regex distance("[0-9]+[.][0-9]");
    const std::string variant = std::regex_replace(comment, distance, "{yards}");
    for (const auto& row : ConfTable<ConfPvpFightMessage1v1>().GetList()) {
        if (std::ranges::count(Split(row.TextList.Text(), "|"), variant)) return "row " + std::to_string(row.Id);
    }
    std::smatch found;
    return std::regex_search(comment, found, distance) ? found.str() : comment;
}

// What one of the two players saw, match by match.
struct Side {
    using Moment = std::chrono::steady_clock::time_point;
    struct Match {
        std::map<std::string, std::string> mine, others;   // fields of the result screen
        std::string myMarks, otherMarks;                   // on the map at the end of the match
        std::vector<std::string> myStrokes, otherStrokes;  // as the speech bubbles comment on them
        std::vector<Moment> mySight, otherSight;
    };
    std::vector<Match> matches{1};
    std::string gold;  // at the end
    ProgramResult ended;

    void ParseLine(const std::string& line) {
        const auto colon = line.find(": ");
        if (colon == line.npos) return;
        const std::string widget = line.substr(0, colon), text(Trim(std::string_view(line).substr(colon + 2)));
        const std::string row = "LGMatchEndItem.";
        Match& match = matches.back();
        if (const auto at = widget.find(row); at != widget.npos) {
            (widget.find("enemy") == widget.npos ? match.mine : match.others)[widget.substr(at + row.size())] = text;
            if (widget.ends_with("enemyLGMatchEndItem.cupChangeText")) matches.emplace_back();
        } else if (widget.ends_with("moneyText")) {
            gold = text;
        } else if (widget == "BigMap.blueMarkLayer") {
            match.myMarks = text;
        } else if (widget == "BigMap.redMarkLayer") {
            match.otherMarks = text;
        } else if (widget == "ShotTalk.myParText") {
            Count(text, match.myStrokes, match.mySight);
        } else if (widget == "ShotTalk.enemyParText") {
            Count(text, match.otherStrokes, match.otherSight);
        } else if (widget == "ShotTalk.myContentText" && !match.myStrokes.empty()) {
            if (!text.empty()) match.myStrokes.back() = text;  // the letters come one after another
        } else if (widget == "ShotTalk.enemyContentText" && !match.otherStrokes.empty()) {
            if (!text.empty()) match.otherStrokes.back() = text;
        }
    }

private:
    static void Count(const std::string& number, std::vector<std::string>& strokes, std::vector<Moment>& sight) {
        if (number.empty() || number == "#" + std::to_string(strokes.size())) return;
        strokes.emplace_back();
        sight.push_back(std::chrono::steady_clock::now());
        EXPECT_EQ(number, "#" + std::to_string(strokes.size())) << "a stroke was skipped";
    }
};

class DuelPair : public testing::Test {
protected:
    DuelPair() {
        Resources::SetRoots({std::string(BUILD_FOLDER) + "/assets", "assets"});
        i18nManager::LoadTxtByLanguage();
        AutoLoadConf::LoadAll();
        server_.ReadTo("Servers.json'\n");
        server_.SendCommand("played\n");
        // Seconds to wait for the other player. With the default of 5, a computer golfer would step in while a broken
        // connection keeps one player from the lobby.
        server_.SendCommand("search 100\n");
    }

    // Both games play this many matches with the same steps. At each step `stats`, `onStats` is called in the thread
    // that reads this game's output.
    std::array<Side, 2> Play(const std::string& match, int matches, const std::function<void()>& onStats = {}) {
        std::string steps = kEnterLobbySteps;
        for (int i = 0; i < matches; ++i) steps += kStartMatchSteps + match + kReadResultSteps;
        steps += "read LGMainUI.lGAllResourceItem.moneyText\n";
        const std::string words = " --services " + folder_ / "s/Servers.json" + " --pace 10 --frames ";
        const Program quick(words + "60"), slow(words + "20");
        std::array<Side, 2> sides;
        const auto play = [&](const Program& program, Side& side) {
            side.ended = program.Drive(steps, [&](const std::string& line) {
                if (line.starts_with("stats: ")) return onStats();
                side.ParseLine(line);
                // The server may still ignore this player because of an earlier "mute". Then the press for the next
                // match would be lost.
                const std::string me = "LGMatchEndUI.myLGMatchEndItem.nameText:";
                if (line.starts_with(me)) server_.SendCommand("unmute" + line.substr(me.size()));
            });
        };
        std::thread one([&] { play(quick, sides[0]); }), other([&] { play(slow, sides[1]); });
        for (int player = 0; player < 2; ++player) server_.ReadTo(" is here\n");
        server_.SendCommand("give 1:1:700\n");  // enough to lose 20 matches
        one.join();
        other.join();
        for (Side& side : sides) {
            EXPECT_EQ(side.ended.code, 0) << side.ended.text;
            side.matches.pop_back();
            EXPECT_EQ(side.matches.size(), static_cast<std::size_t>(matches));
        }
        return sides;
    }

    // A match costs each player 50 gold, and its winner gets 100.
    static void ExpectCorrectGold(const std::array<Side, 2>& sides) {
        for (const Side& side : sides) {
            int gold = 1000;
            for (const Side::Match& match : side.matches)
                gold += ParseInt(match.mine.at("cupChangeText")) > 0 ? 50 : -50;
            EXPECT_EQ(Replace(side.gold, ",", ""), std::to_string(gold));
        }
        EXPECT_NE(sides[0].gold, "");
    }

    TempFolder folder_;
    Server server_{folder_ / "s", FirstOfTwoFreePorts(), "10"};
};

TEST_F(DuelPair, SeesTheSameMatches) {
    std::string look;  // steps that read the comments, for longer than any match takes
    for (int i = 0; i < 400; ++i) {
        look += "run 0.25\n";
        for (const char* field : {"myParText", "myContentText", "enemyParText", "enemyContentText"})
            look += std::string("read ShotTalk.") + field + "\n";
    }
    const auto sides =
        Play(look + kWaitForEndSteps + "read BigMap.blueMarkLayer\nread BigMap.redMarkLayer\n", Matches(3));
    ASSERT_FALSE(HasFailure());
    std::string marks;
    for (std::size_t i = 0; i < sides[0].matches.size(); ++i) {
        SCOPED_TRACE("match " + std::to_string(i + 1));
        for (const int me : {0, 1}) {
            const Side::Match &mine = sides[me].matches[i], &others = sides[1 - me].matches[i];
            EXPECT_EQ(mine.mine, others.others);
            EXPECT_EQ(mine.myMarks, others.otherMarks);
            marks += mine.myMarks;
            ASSERT_EQ(mine.myStrokes.size(), others.otherStrokes.size());
            EXPECT_FALSE(mine.myStrokes.empty());
            for (std::size_t stroke = 0; stroke < mine.myStrokes.size(); ++stroke) {
                EXPECT_EQ(Meaning(mine.myStrokes[stroke]), Meaning(others.otherStrokes[stroke]));
                if (stroke > 0) EXPECT_GT(others.otherSight[stroke], mine.mySight[stroke - 1]) << "seen too early";
            }
        }
    }
    EXPECT_NE(marks, "");
    ExpectCorrectGold(sides);
}

// Whatever happens to the connections, both games show the same result in the end, and nobody pays or wins twice. A
// player who comes back after the end sees the result without the hole behind it.
TEST_F(DuelPair, BothPlayersSeeTheSameResultAfterConnectionErrors) {
    std::string play;
    for (int i = 0; i < 40; ++i) play += "run 1\nstats\n";
    std::mutex mutex;
    std::minstd_rand chance(static_cast<unsigned>(Seed()));
    std::string done;
    const auto sides = Play(play + kWaitForEndSteps, Matches(3), [&] {
        const std::lock_guard lock(mutex);
        if (chance() % 15 != 0) return;
        const char* const troubles[] = {"restart", "drop", "half", "mute", "delay 3"};
        const std::size_t trouble = chance() % std::size(troubles);
        const std::string who = trouble == 0 ? "" : " Golfer " + std::to_string(chance() % 2 + 1);
        server_.SendCommand(troubles[trouble] + who + "\n");
        done += troubles[trouble] + who + "; ";
    });
    SCOPED_TRACE("SEED=" + std::to_string(Seed()) + ": " + done);
    ASSERT_FALSE(HasFailure());
    for (std::size_t i = 0; i < sides[0].matches.size(); ++i) {
        SCOPED_TRACE("match " + std::to_string(i + 1));
        for (const int me : {0, 1}) EXPECT_EQ(sides[me].matches[i].mine, sides[1 - me].matches[i].others);
    }
    ExpectCorrectGold(sides);
}
}  // namespace
