// What the ceremonies show and say, without a screen.
#include <gmock/gmock.h>

#include "../sim/Career.h"
#include "career/flow/CeremonyData.h"
#include "career/sim/Entrants.h"

namespace {
using testing::ElementsAre;

// Checks the data behind three ceremonies as plain values: the order in which a draft drops its
// golfers, the commentators' lines, and the Hall of Fame list by year. The fixture's Career
// supplies the log, which some tests drain before the call they examine so that later expectations
// see just its messages. Tests that swap in small tables end with SetGameTables().
class CeremonyData : public testing::Test {
protected:
    static std::string ToText(const HOFItemData& year) {
        std::string text;
        for (const PreHOFData& golfer : year.ThreePreHOFData) {
            text += std::to_string(golfer.Year) + " " + golfer.Name + (golfer.IsMine ? "!" : "") + " ";
        }
        return text;
    }
    Career career_;
};

// Golfers are listed best first, with the 8 selected ones in front. 12 losers leave four a round;
// a 13th joins the last round, while 2 losers both go in round 0.
TEST_F(CeremonyData, DraftsKnockOutTheWorstFirst) {
    struct Case {
        int losers;
        std::vector<int> rounds;  // round in which each loser drops out, from 0, the worst loser first
    };
    for (const Case& c : {Case{0, {}},
                          {2, {0, 0}},
                          {12, {0, 0, 0, 0, 1, 1, 1, 1, 2, 2, 2, 2}},
                          {13, {0, 0, 0, 0, 1, 1, 1, 1, 2, 2, 2, 2, 2}}}) {
        VODraftData data;
        data.SelectCount = 8;
        for (int i = 0; i < 8 + c.losers; ++i) data.PlayerList.emplace_back(1000 + i, "", 0, "");
        std::vector<int> rounds;
        const auto golfers = data.KnockoutResults();
        // Walks back from the worst golfer and stops before the 8 selected ones, so with no losers
        // the list stays empty.
        for (std::size_t i = golfers.size(); i > 8; --i) rounds.push_back(golfers[i - 1].loseRound);
        EXPECT_EQ(rounds, c.rounds);
        // A loseRound of -1 marks a selected golfer, so both fields must agree.
        EXPECT_TRUE(std::ranges::all_of(golfers, [](const auto& g) { return g.isWin == (g.loseRound == -1); }));
        EXPECT_EQ(std::ranges::count(golfers, true, &DraftScreenItemData::isWin), 8);
    }
}

TEST_F(CeremonyData, CommentsDependOnTheGolfersResult) {
    const Commentary commentary(LiveTV::Draft);
    // Rounds are counted from 1 here but loseRound from 0: a golfer with loseRound 1 goes on after
    // round 1, drops out in round 2 and gets an empty line in round 3.
    const auto commentsFor = [&](int loseRound) {
        std::vector<std::string> all;
        for (int round = 1; round <= VODraftData::kRoundCount; ++round) {
            all.push_back(commentary.CommentAfterRound(round, {{1, "Ann", 0, "Tamber"}, loseRound < 0, loseRound}));
        }
        return all;
    };
    EXPECT_THAT(commentsFor(-1), ElementsAre("Ann of Tamber goes on. So does the ball.",
                                             "Ann of Tamber escapes! I saw the whole beach fly.",
                                             "Ann of Tamber is in! Somebody find a bigger locker."));
    EXPECT_THAT(commentsFor(1), ElementsAre("Ann of Tamber goes on. So does the ball.",
                                            "That is all for Ann of Tamber. See you next summer.", ""));
    EXPECT_EQ(commentary.FirstLineOfRound(2), "Next, trouble. Please hit it out of the sand.");
    EXPECT_EQ(commentary.LastLineOfRound(2), "The sand has been swept. The list is shorter.");

    const Commentary award(LiveTV::CollegeAward);
    const PlayerData me = MakePlayer(FastLink::RoleId(), 300046, 0);
    const PlayerData other = MakePlayer(ConfTable<ConfNpc>().GetList().front().Id, 300001, 0);
    const std::string won = "! Careful, the trophy is still wet.", nominated = ". Nominated, and combed for it.";
    const auto endsWith = [](const std::string& line) { return testing::EndsWith(line); };
    EXPECT_THAT(award.CommentAfterAward(me, &me), testing::AllOf(testing::StartsWith("Ann, "), endsWith(won)));
    // When another golfer wins, the line is still about the player's nominated golfer. The winner
    // is named if there is no such golfer, as in the null case below.
    EXPECT_THAT(award.CommentAfterAward(other, &me), testing::AllOf(testing::StartsWith("Ann, "), endsWith(nominated)));
    EXPECT_THAT(award.CommentAfterAward(other, nullptr),
                testing::AllOf(testing::StartsWith(Name(other)), endsWith(won)));
}

TEST_F(CeremonyData, CommentaryIsEmptyWhenOpeningLinesAreMissing) {
    // Round 0 has one row here, while the logged check wants four.
    SetTable<ConfLiveTVDialog>("Id,Type,Round,WinOrLose,Text\n1,1,0,0,Hello\n2,1,1,0,Fore\n");
    career_.log.TakeLines();
    const Commentary commentary(LiveTV::Draft);
    // The joined text is empty only if all four parts are, so even the "Fore" row of round 1 must
    // not show.
    EXPECT_EQ(commentary.OpeningLine(0) + commentary.FirstLineOfRound(1) + commentary.LastLineOfRound(1) +
                  commentary.CommentAfterRound(1, {}),
              "");
    EXPECT_THAT(career_.log.TakeLines(), ElementsAre(testing::HasSubstr("helloList.Count != 4")));
    SetGameTables();
}

TEST_F(CeremonyData, HallOfFameListsGolfersByYear) {
    const int today = FastLink::Today().Year(), me = FastLink::RoleId();
    SetTable<ConfHofNpc>("Id,Name,Country\n101,Ada,840\n102,Ben,840\n103,Cyd,840\n104,Dan,840\n");
    career_.log.TakeLines();
    const auto row = [](int year, const std::string& name) { return std::to_string(year) + " " + name + " "; };
    // This year's golfers are also in the log, but are shown only once.
    const OrderedMap<int, std::vector<int>> log = {{today - 1, {103}}, {today, {101, me, 102}}, {today - 2, {104}}};
    std::vector<std::string> classes;
    // Golfer 104 is in the first list too, but the log already has him two years back, so he
    // appears there and not again this year.
    for (const HOFItemData& year : VOHOFData({101, me, 102, 104}, log).GolfersByYear()) classes.push_back(ToText(year));
    EXPECT_THAT(classes, ElementsAre(row(today - 2, "Dan"), row(today - 1, "Cyd"),
                                     row(today, "Ada") + row(today, "Ann!") + row(today, "Ben")));
    // The player's golfer has no row in ConfHofNpc, yet nothing is logged.
    EXPECT_THAT(career_.log.TakeLines(), testing::IsEmpty());

    EXPECT_EQ(ToText(VOHOFData({99}, {}).GolfersByYear().back()), row(today, "--"));
    EXPECT_THAT(career_.log.TakeLines(), ElementsAre(testing::HasSubstr("ConfHofNpc is null, id = 99")));
    // Without golfers there is still an entry to take with back(), and it is empty.
    EXPECT_EQ(ToText(VOHOFData().GolfersByYear().back()), "");
    SetGameTables();
}
}  // namespace
