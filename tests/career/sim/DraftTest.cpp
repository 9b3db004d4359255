/*
 * Checks the two ways into other competitions: the draft after a season, which moves golfers up a
 * tier, and invitations to tournaments, which depend on rules, world rank and tier. A draft works
 * on the results of a finished season, so PlaySeason comes before DraftOutcome, and the golfer
 * takes part by a sign-up stored in the role. The invitation tests write logs, points and goods
 * straight into the role and then ask SeasonManager, or play a day to see the parts work together.
 */
#include <gmock/gmock.h>

#include <algorithm>

#include "Career.h"
#include "career/sim/DraftManager.h"
#include "career/sim/Entrants.h"
#include "career/sim/MessageManager.h"
#include "career/sim/SeasonManager.h"
#include "career/sim/Seasons.h"
#include "career/sim/WorldPointManager.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfHonorEnums.h"
#include "facade/Goals.h"
#include "facade/Seasons.h"

namespace {
// Plays a season of this tier, with `exp` points in each of the golfer's abilities.
void PlaySeason(Career& career, ConfMatchEnum tier, int exp) {
    // Tier and abilities are set before the season starts, and no day is played between its start
    // and end. The abilities thus decide whether the golfer finishes at the top or the bottom.
    career.Summary().matchId = tier;
    for (auto& [id, ability] : career.Role().abilityDic) ability = UserAbility(id, exp);
    GameLogic::SeasonManager::Instance().SeasonStart(tier, 1);
    GameLogic::SeasonManager::Instance().SeasonEnd(tier, 1);
}

struct DraftOutcome {
    std::vector<PlayerData> ranks;
    std::shared_ptr<MatchSchedule> schedule;
    // Has to stay the last member. Members are initialized in the order of declaration, and the
    // call that sets this one fills `ranks` and `schedule`, which must exist by then.
    int count;

    DraftOutcome(ConfMatchEnum tier, int autoEntryAge, int fieldSize, int lastPromotedRank)
        : count(GameLogic::DraftManager::Instance().Draft(tier, autoEntryAge, fieldSize, lastPromotedRank, ranks,
                                                          schedule)) {}
    std::size_t FieldSize() const { return schedule->battleDatas.at(0)->players.size(); }
    // Returns null if the golfer is not among the ranks. The pointer leads into `ranks` and is
    // valid only as long as this object.
    const PlayerData* Role() const {
        const auto me = std::ranges::find_if(ranks, [](const PlayerData& p) { return IsPlayer(p); });
        return me == ranks.end() ? nullptr : &*me;
    }
};
}  // namespace

TEST(Draft, GolferWhoEntersAlwaysMovesUp) {
    Career career;
    PlaySeason(career, ConfMatchEnum::Tier_B, 1);  // the weakest golfer of the tier
    career.Role().draftSignUp = static_cast<int>(ConfMatchEnum::Tier_B);
    career.Summary().point = 285;
    const DraftOutcome draft(ConfMatchEnum::Tier_B, 99, 40, 10);
    // The golfer is too weak for the 40 places and is added as the 41st, so signing up pushes
    // nobody out.
    EXPECT_EQ(draft.FieldSize(), 41u);
    // Stops the test here if rounds are missing, since the next lines index them. The cuts go back
    // from the 10 who move up: 20 before the last round and 40 before the second.
    ASSERT_EQ(draft.schedule->battleDatas.size(), 3u);
    EXPECT_GE(draft.schedule->battleDatas[1]->players.size(), 40u);  // twice as many as after the next cut
    EXPECT_GE(draft.schedule->battleDatas[2]->players.size(), 20u);
    EXPECT_GE(draft.count, 10);
    ASSERT_TRUE(draft.Role());
    // Even the weakest golfer is given the rank of the last one who moves up, which is why the
    // count may exceed 10.
    EXPECT_EQ(draft.Role()->rank, draft.ranks[draft.count - 1].rank) << "level with the last golfer who moves up";
    EXPECT_EQ(career.Summary().matchId, ConfMatchEnum::Tier_A);
    EXPECT_EQ(career.Summary().point, 0) << "the points of the lower tier are gone";
    EXPECT_TRUE(GameLogic::Honor().HasHonor(static_cast<int>(ConfHonorEnum::MATCH_A_PLAYER)));
    EXPECT_EQ(career.Role().draftSignUp, 0);
}

TEST(Draft, NextBestGolferReplacesOneWhoDidNotEnter) {
    Career career;
    PlaySeason(career, ConfMatchEnum::Tier_B, 300'000);                   // among the best
    career.Role().draftSignUp = static_cast<int>(ConfMatchEnum::Tier_A);  // for another draft
    const DraftOutcome draft(ConfMatchEnum::Tier_B, 99, 40, 10);
    // The golfer's place goes to the next one in the standings, so the field keeps its 40.
    EXPECT_EQ(draft.FieldSize(), 40u);
    EXPECT_FALSE(draft.Role());
    EXPECT_EQ(career.Summary().matchId, ConfMatchEnum::Tier_B);
    // The draft clears the sign-up even though it names another tier.
    EXPECT_EQ(career.Role().draftSignUp, 0);
}

TEST(Draft, NeedsASeasonAndATierAbove) {
    Career career;
    career.Role().draftSignUp = static_cast<int>(ConfMatchEnum::CGL);
    // No season has been played, so there are no standings to draw a field from. The draft returns
    // 0 and, unlike one that takes place, leaves the sign-up alone.
    EXPECT_EQ(DraftOutcome(ConfMatchEnum::CGL, 18, 40, 10).count, 0);
    EXPECT_EQ(career.Role().draftSignUp, static_cast<int>(ConfMatchEnum::CGL));

    PlaySeason(career, ConfMatchEnum::Tier_S, 1);
    // The draft is still held for Tier_S and counts golfers who move up, but the career golfer's
    // own tier stays the same.
    EXPECT_GT(DraftOutcome(ConfMatchEnum::Tier_S, 18, 40, 10).count, 0);
    EXPECT_EQ(career.Summary().matchId, ConfMatchEnum::Tier_S);
}

TEST(Draft, SignUpIsAcceptedOnce) {
    Career career;
    auto& draft = GameLogic::DraftManager::Instance();
    // DraftSignUp only makes the offer, and ConfirmDraftSignUp accepts it and stores the tier.
    // Confirming fails without an offer, when the golfer is younger than the offer's minimum age,
    // here 20, and when the offer has been accepted before.
    EXPECT_FALSE(draft.ConfirmDraftSignUp());
    draft.DraftSignUp(ConfMatchEnum::CGL, "the draft", 20, 0);  // the golfer is 18
    EXPECT_FALSE(draft.ConfirmDraftSignUp());
    draft.DraftSignUp(ConfMatchEnum::CGL, "the draft", 0, 0);
    EXPECT_TRUE(draft.ConfirmDraftSignUp());
    EXPECT_FALSE(draft.ConfirmDraftSignUp());
    EXPECT_EQ(career.Role().draftSignUp, static_cast<int>(ConfMatchEnum::CGL));
}

TEST(Draft, OnlyAnAnsweredSignUpStaysInTheFeed) {
    for (const bool answered : {false, true}) {
        Career career;
        PlaySeason(career, ConfMatchEnum::Tier_B, 1);
        GameLogic::DraftManager::Instance().DraftSignUp(ConfMatchEnum::Tier_B, "the draft", 0, 24);
        if (answered) GameLogic::Draft().ConfirmDraftSignUp();
        const DraftOutcome draft(ConfMatchEnum::Tier_B, 99, 40, 10);
        // Comes after the draft, when an offer that was not accepted has lost its use and can be
        // removed.
        GameLogic::MessageManager::Instance().RemoveTimeOut();
        int handled = 0, open = 0;
        for (const MessageBase& message : career.Role().messageList) {
            if (message.MsgType != MessageType::QSchool_DRAFT_SIGN) continue;
            ++(message.MsgState == MessageState::HANDLED ? handled : open);
        }
        // `answered` also serves as the expected number: true compares as 1 and false as 0.
        EXPECT_EQ(handled, answered);
        EXPECT_EQ(open, 0);
    }
}

TEST(Invitations, FollowTheEligibilityRules) {
    Career career;
    career.Role().today = Date(2030, 5, 1);
    // A value such as 1004:30:1 means rank 30 or better in tier 1004 within the last season, and |
    // joins several of them. Type 3 compares the world rank, type 4 asks for an item the golfer
    // owns, and a type that is not known, like the 9 of rule 7, is never met.
    SetTable<ConfMatchEligibility>(
        "Id,RuleType,RuleValue\n1,1,1004:30:1\n2,1,1004:30:1|1003:5:2\n3,2,1004:30:2\n4,3,50\n5,4,310001\n6,4,310001\n"
        "7,9,1\n");
    auto& logs = career.Role().careerData.matchLogs;
    auto& seasons = GameLogic::SeasonManager::Instance();
    const auto meetsRule = [&](int rule) { return seasons.CheckEligibility(rule); };
    EXPECT_FALSE(meetsRule(1));
    // The year is 2030, so a result of 2028 is too old for rule 1, which looks back one season,
    // but not for rule 3, which looks back two.
    logs[ConfMatchEnum::Tier_S][2028].rank = 30;
    EXPECT_FALSE(meetsRule(1));
    EXPECT_TRUE(meetsRule(3));
    logs[ConfMatchEnum::Tier_S][2029].rank = 31;
    // The current season must neither count as a result nor push 2029 out of the one season that
    // rule 1 looks at.
    logs[ConfMatchEnum::Tier_S][2030].rank = 0;  // this year's season has only begun
    EXPECT_FALSE(meetsRule(1));
    logs[ConfMatchEnum::Tier_S][2029].rank = 30;
    EXPECT_TRUE(meetsRule(1));
    EXPECT_FALSE(meetsRule(2)) << "every entry must hold";
    logs[ConfMatchEnum::Tier_A][2028].rank = 5;
    EXPECT_TRUE(meetsRule(2));
    // A world rank of 0 means no rank. Compared as a plain number, it would pass as better than
    // 50.
    EXPECT_FALSE(meetsRule(4)) << "not ranked in the world";
    career.Summary().worldRank = 50;
    EXPECT_TRUE(meetsRule(4));
    EXPECT_FALSE(meetsRule(7));

    // Here | separates alternatives, and one is enough. MatchInvite returns the rules that were
    // used. Rules 5 and 6 ask for the same item.
    SetTable<ConfMatch>("Id,Eligibility\n2002,5|6\n2003,5|1\n2004,5\n");
    career.Role().goods[310001] = 1;
    EXPECT_THAT(seasons.MatchInvite(ConfMatchEnum::The_Masters), testing::ElementsAre(1));
    EXPECT_EQ(career.Role().goods[310001], 1) << "a wild card is kept when another rule has passed";
    // No other kind of rule helps here, so rule 5 uses up the only card. Rule 6 is not reported as
    // well, and BGA finds no card left.
    EXPECT_THAT(seasons.MatchInvite(ConfMatchEnum::Open_Classic), testing::ElementsAre(5));
    EXPECT_EQ(career.Role().goods[310001], 0);
    EXPECT_THAT(seasons.MatchInvite(ConfMatchEnum::BGA), testing::IsEmpty());
    EXPECT_FALSE(career.Role().playingMatches.contains(ConfMatchEnum::BGA));
    career.log.TakeLines();
}

TEST(Invitations, GoByTheWorldRankOfTheSameDay) {
    Career career;
    career.Summary().matchId = ConfMatchEnum::Tier_A;
    career.Role().playingMatches.Add(ConfMatchEnum::Tier_A);
    career.Role().today = Date(2031, 3, 30);  // the next day is a Monday and brings an invitation
    auto& data = career.Role().worldPointData;
    // Points are kept by golfer and week. Before the Monday, golfer 100000, the 49 others and the
    // career golfer with the fewest points make rank 51. The new week drops week 0, which leaves
    // golfer 100000 with nine weeks, while weeks 90 to 99 still count for the rest.
    data.week = 104;
    for (int week = 0; week < 10; ++week) {
        data.pointDic[100000][week] = 1000;  // on Monday, this golfer has too few weeks left to be ranked
        for (int id = 100001; id < 100050; ++id) data.pointDic[id][90 + week] = 1000;
        data.pointDic[FastLink::RoleId()][90 + week] = 10;
    }
    GameLogic::WorldPointManager::Instance().SyncMyWordPointRank();
    EXPECT_EQ(career.Summary().worldRank, 51);
    // The ranking has to be updated before the invitations go out on that day. With the old rank
    // of 51 the golfer would miss the limit of 50.
    GameLogic::Round().NextDays(1, false);
    EXPECT_EQ(career.Summary().worldRank, 50);
    EXPECT_TRUE(career.Role().playingMatches.contains(ConfMatchEnum::The_Masters));
}

TEST(Invitations, DependOnTheGolfersTier) {
    Career career;
    // AtLevel is either one exact tier or a lower bound, blanks around it are ignored, and an
    // empty one admits everybody.
    SetTable<ConfMatch>("Id,MatchType,AtLevel\n1003,1,1003\n1004,1,>=1003\n2003,2, >= 1003 \n6001,6,\n");
    auto& seasons = GameLogic::SeasonManager::Instance();
    const auto open = [&](int matchId, int stage = 1) {
        return seasons.IsMatchingLeague(static_cast<ConfMatchEnum>(matchId), stage);
    };
    EXPECT_TRUE(open(6001));
    EXPECT_FALSE(open(2003));
    career.Summary().matchId = ConfMatchEnum::Tier_S;
    EXPECT_TRUE(open(1004));
    EXPECT_FALSE(open(1003));
    // MatchType 2 goes by the tiers in the golfer's logs and not by the present one, so being in
    // Tier_S is not enough.
    EXPECT_FALSE(open(2003)) << "the role never played 1003";
    // The subscript alone adds an empty log for the tier, and that already counts as having played
    // there.
    career.Role().careerData.matchLogs[ConfMatchEnum::Tier_A];
    EXPECT_TRUE(open(2003));
    EXPECT_FALSE(open(1004, 2)) << "the stage before is not over";
    // A match without a table row is closed.
    EXPECT_FALSE(open(1234));
    career.log.TakeLines();
}
