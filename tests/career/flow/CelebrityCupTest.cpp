// The celebrity cup: who accepts, which pairs move on, the prizes. Wrong clocks and failed writes must lose nothing.
#include "career/sim/CelebrityCup.h"

#include <gmock/gmock.h>

#include <set>

#include "../sim/SideCompetitions.h"
#include "career/flow/CelebrityCupData.h"
#include "career/sim/Entrants.h"
#include "core/CodecUtils.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfPeople.h"
#include "facade/ScopedSave.h"
#include "facade/SideCompetitions.h"

namespace {

class CelebrityCup : public SideCompetitions {
protected:
    // InitMatch opens the cup that each test starts with. The diamonds let Invite pay when a
    // celebrity refuses.
    CelebrityCup() {
        GameLogic::Celebrity().InitMatch([] {});
        career_.Account().SetDiamond(1000);
    }
    // Gives the cup inside the role itself, so assigning to it changes what the game plays and
    // saves. It is looked up on each call, so no reference has to outlast a reload.
    CelebrityMatch& Cup() { return career_.Role().matchData.celebrityMatch; }
    void SetAllAbilities(int level) {
        for (auto& [id, ability] : career_.Role().abilityDic) ability = UserAbility::Create(id, level);
    }
    // Even with full favour, a celebrity accepts only 90 times in 100. After a refusal, the player can pay to get them.
    int Invite() {
        const int celebrity = GameLogic::Celebrity().GetPlayerDataList().front().playerId;
        Cup().playerFavor[celebrity] = 100;
        // SelectTeammate returns the id of the partner, who after a refusal is a different
        // celebrity. Paying is tried only in that case, because ForceSelectTeammate turns down
        // somebody who already is the partner.
        const int partner = GameLogic::Celebrity().SelectTeammate(celebrity);
        EXPECT_TRUE(partner == celebrity || GameLogic::Celebrity().ForceSelectTeammate(celebrity));
        return celebrity;
    }
    // Builds the page anew on each call, so the title fits the cup as it is now.
    static std::string Title() { return CrossStarHome().Title; }
};

TEST_F(CelebrityCup, CanBeFinishedWithAPrizeAtEveryRank) {
    SetAllAbilities(130);
    std::set<int> ranks;
    // Which rank a cup ends with is left to chance, so cups are played until all five ranks have
    // come up, but no more than 200.
    for (int cups = 0; ranks.size() < 5 && cups < 200; ++cups) {
        SCOPED_TRACE(cups);
        EXPECT_EQ(GameLogic::Celebrity().GetPlayerDataList().size(), 31u);
        EXPECT_FALSE(GameLogic::Celebrity().Next()) << "there is no partner yet";
        const int partner = Invite();
        EXPECT_EQ(GameLogic::Celebrity().SelectTeammate(partner), 0) << "already invited";
        std::map<int, int> pairs;
        // The list has 31 entries before the invitation and 32 after it, which makes 16 pairs of
        // two.
        for (const PlayerData& player : GameLogic::Celebrity().GetPlayerDataList()) ++pairs[player.matchIndex];
        EXPECT_EQ(pairs.size(), 16u);
        EXPECT_TRUE(std::ranges::all_of(pairs, [](const auto& pair) { return pair.second == 2; }));

        int rounds = 0;
        while (!GameLogic::Celebrity().IsPlayerEliminated() && rounds < 4) {
            EXPECT_EQ(Title(), "Your tee time");
            const auto round = GameLogic::Celebrity().Next();
            ASSERT_TRUE(round);
            // The increment is part of the check, so the lines below already use the number of the
            // round just played.
            EXPECT_EQ(round->matchRound, ++rounds);
            // Half of the pairs leave in each round: 32 players in the first, then 16, 8 and 4 in
            // the final.
            EXPECT_EQ(round->battleDatas.front()->players.size(), 64u >> rounds);
            if (!GameLogic::Celebrity().IsPlayerEliminated()) {
                EXPECT_EQ(Title(), "Still in");
                // A pair that is still in waits 600 seconds before its next round.
                EXPECT_EQ(GameLogic::Celebrity().GetLeftTime(), 600);
                AdvanceTime(600);
            }
        }
        const bool isOut = GameLogic::Celebrity().IsPlayerEliminated();
        // A golfer beaten in the first round leaves 3 rounds to the others, which take 1800
        // seconds. After a lost final nothing remains, and the block below is skipped.
        const int remainingRounds = 4 - rounds;
        if (isOut && remainingRounds > 0) {  // the other pairs play on by themselves
            EXPECT_EQ(Title(), "Out");
            EXPECT_EQ(GameLogic::Celebrity().GetLeftTime(), remainingRounds * 600);
            // The prize has to wait until the other pairs have finished the cup.
            EXPECT_FALSE(GameLogic::Celebrity().Settle());
            // After 1 second no round is due, so the number of finished rounds stays the same.
            // After 601 seconds exactly one is.
            AdvanceTime(1);
            GameLogic::Celebrity().PlayDueRounds();
            EXPECT_EQ(GameLogic::Celebrity().GetFinishSchedule(), rounds);
            AdvanceTime(600);
            GameLogic::Celebrity().PlayDueRounds();
            EXPECT_EQ(GameLogic::Celebrity().GetFinishSchedule(), rounds + 1);
            // Makes all remaining rounds due at once. After the reload, a single call to
            // PlayDueRounds has to catch up on them.
            AdvanceTime(remainingRounds * 600);
        }
        career_.Reload();
        EXPECT_TRUE(GameLogic::Celebrity().IsCanGetFightReward());
        GameLogic::Celebrity().PlayDueRounds();
        EXPECT_EQ(Title(), "That was the cup");
        EXPECT_EQ(CrossStarSpider().winTeamData.players.size(), 2u);
        const int favor = GameLogic::Celebrity().GetPlayerFavor(partner);
        const auto result = GameLogic::Celebrity().Settle();
        ASSERT_TRUE(result);
        // Losing in round 1 gives rank 32 >> 1 = 16, and losing the final gives 32 >> 4 = 2. The
        // winner has rank 1.
        EXPECT_EQ(result->rank, isOut ? 32 >> rounds : 1);
        EXPECT_EQ(result->teammate.playerId, partner);
        EXPECT_EQ(result->winners.size(), 2u);
        EXPECT_FALSE(result->items.empty());
        // Settling a lost cup leaves the partner's favour alone; after a won cup it stands at 100.
        EXPECT_EQ(GameLogic::Celebrity().GetPlayerFavor(partner), isOut ? favor : 100);
        ranks.insert(result->rank);

        career_.Reload();
        // The reload shows that the settlement was saved: the prize can't be collected a second
        // time.
        EXPECT_FALSE(GameLogic::Celebrity().Settle()) << "already settled";
        EXPECT_EQ(GameLogic::Celebrity().GetRecordDataList().size(), static_cast<std::size_t>(cups + 1));
        EXPECT_EQ(Title(), "Not yet");
        EXPECT_EQ(GameLogic::Celebrity().SelectTeammate(partner), 0) << "the next cup isn't open yet";
        // The next cup opens three days after the settlement, so the clock is moved there before
        // the loop starts over.
        EXPECT_EQ(GameLogic::Celebrity().GetLeftTime(), 3 * 86400);
        AdvanceTime(3 * 86400);
    }
    EXPECT_THAT(ranks, testing::ElementsAre(1, 2, 4, 8, 16));
    career_.log.TakeLines();
}

TEST_F(CelebrityCup, CelebritiesWithMoreFavorAcceptMoreOften) {
    const int celebrity = GameLogic::Celebrity().GetPlayerDataList().front().playerId;
    // Copied so that each of the 400 invitations can start from a cup without a partner.
    const CelebrityMatch newCup = Cup();
    // `minAccepted` and `maxAccepted`: how many of 400 invitations may end with this celebrity as the partner. One who
    // refuses may still be drawn as the random partner.
    const struct {
        // With 90 acceptances in 100, about 360 of 400 invitations succeed, which lies within 340
        // to 385. Favours of 95 and 100 share these bounds. At 0 or below the celebrity must never
        // become the partner, not even by the draw.
        int favor, minAccepted, maxAccepted;
    } cases[] = {{-5, 0, 0}, {0, 0, 0}, {50, 160, 245}, {95, 340, 385}, {100, 340, 385}};
    for (const auto& [favor, minAccepted, maxAccepted] : cases) {
        int accepted = 0;
        for (int i = 0; i < 400; ++i) {
            Cup() = newCup;
            for (auto& [id, value] : Cup().playerFavor) value = 100;
            // Has to follow the loop, which sets this celebrity to 100 as well.
            Cup().playerFavor[celebrity] = favor;
            accepted += GameLogic::Celebrity().SelectTeammate(celebrity) == celebrity;
        }
        EXPECT_GE(accepted, minAccepted) << favor;
        EXPECT_LE(accepted, maxAccepted) << favor;
    }

    Cup() = newCup;
    for (auto& [id, value] : Cup().playerFavor) value = -5;
    const int partner = GameLogic::Celebrity().SelectTeammate(celebrity);
    // The one who is drawn gains 20 favour: -5 + 20 = 15.
    EXPECT_EQ(GameLogic::Celebrity().GetPlayerFavor(partner), 15)
        << "nobody likes the golfer, but somebody still plays";
}

TEST_F(CelebrityCup, RefusingCelebrityCanBeHiredForDiamonds) {
    // A copy, so the positions 0, 1 and 2 mean the same celebrities throughout the test, whatever
    // the invitations do to the list.
    const std::vector<PlayerData> all = GameLogic::Celebrity().GetPlayerDataList();
    const int price = DecodeUtilExtension::Decode(ConfConst::CELEBRITY_SPONSORSHIP_DIAMOND);
    EXPECT_EQ(price, 60);
    // Makes the outcome certain: a celebrity with a favour of 0 refuses, and the second one is the
    // only one left with any favour, so the draw must pick them.
    for (auto& [id, value] : Cup().playerFavor) value = 0;
    Cup().playerFavor[all[1].playerId] = 10;
    EXPECT_FALSE(GameLogic::Celebrity().ForceSelectTeammate(all[0].playerId)) << "nobody has been asked yet";
    ASSERT_EQ(GameLogic::Celebrity().SelectTeammate(all[0].playerId), all[1].playerId);
    EXPECT_FALSE(GameLogic::Celebrity().ForceSelectTeammate(all[1].playerId)) << "already the partner";
    EXPECT_FALSE(GameLogic::Celebrity().ForceSelectTeammate(FastLink::RoleId()));
    // One diamond short: the request fails and must not take anything. The exact price further
    // down is enough and leaves 0.
    career_.Account().SetDiamond(price - 1);
    EXPECT_FALSE(GameLogic::Celebrity().ForceSelectTeammate(all[0].playerId));
    EXPECT_EQ(career_.Account().Diamond(), price - 1);

    career_.Account().SetDiamond(price);
    EXPECT_TRUE(GameLogic::Celebrity().ForceSelectTeammate(all[0].playerId));
    EXPECT_EQ(career_.Account().Diamond(), 0);
    EXPECT_EQ(GameLogic::Celebrity().GetTeammatePlayerData()->playerId, all[0].playerId);
    EXPECT_EQ(GameLogic::Celebrity().GetPlayerFavor(all[0].playerId), 30);
    // The favour rose by 20 when this celebrity was drawn, and fell by 20 when they were replaced.
    EXPECT_EQ(GameLogic::Celebrity().GetPlayerFavor(all[1].playerId), 10);

    // Enough diamonds again, so the refusal below can only come from the cup having begun.
    career_.Account().SetDiamond(price);
    GameLogic::Celebrity().Next();
    EXPECT_FALSE(GameLogic::Celebrity().ForceSelectTeammate(all[2].playerId)) << "the cup has begun";
}

TEST(CelebrityCupMatch, IsDecidedByHolesThenStrokes) {
    const auto player = [](std::vector<int> holes) {
        PlayerData data;
        data.holeStrokes = std::move(holes);
        return data;
    };
    // In "won early", team A wins three holes with -1 against 0 and is 3 up with 1 to play, so the
    // last hole isn't played. In the second case, hole 1 is level because -2 + 2 = 0, although A
    // has the better ball. B then wins hole 2 with -1.
    const struct {
        const char* name;
        std::vector<int> a1, a2, b1, b2;
        // A positive lead belongs to team A and a negative one to team B.
        int lead, notPlayed;
        bool teamA;
    } cases[] = {
        {"won early", {-1, -1, -1, 0}, {0, 0, 0, 0}, {0, 0, 0, 0}, {0, 0, 0, 0}, 3, 1, true},
        {"sums count, not the better ball", {-2, 0}, {2, 0}, {0, 0}, {0, -1}, -1, 0, false},
        {"level by holes, B has fewer strokes", {-1, 0}, {0, 0}, {0, -2}, {0, 0}, 0, 0, false},
        {"level by everything", {0, 0}, {0, 0}, {0, 0}, {0, 0}, 0, 0, true},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(test.name);
        const PlayerData four[] = {player(test.a1), player(test.a2), player(test.b1), player(test.b2)};
        const PairMatch match({&four[0], &four[1], &four[2], &four[3]});
        EXPECT_EQ(match.result.lead, test.lead);
        EXPECT_EQ(match.result.remainingHoles, test.notPlayed);
        // When the holes are level, the sum of strokes decides: in the third case A has -1 and B
        // has -2, so B wins. If that is level too, the win goes to team A.
        EXPECT_EQ(match.isTeamAWin, test.teamA);
    }
}

// The pair that leads after the last hole on the page has won, and the bracket says the same.
TEST_F(CelebrityCup, HolePageAndBracketAgreeOnTheWinner) {
    int tiedMatches = 0;
    for (int cups = 0; cups < 40; ++cups) {
        Invite();
        const auto round = GameLogic::Celebrity().Next();
        // Only the first round is compared, where the golfer's pair plays the first match of the
        // bracket.
        const VOCrossStarHolesGradeData holePage(round);
        ASSERT_TRUE(holePage.isFindMe);
        EXPECT_TRUE(holePage.left[0].IsMe || holePage.left[1].IsMe) << "the golfer's pair has number 1";
        const int lead = holePage.HoleDatas.back()->upNum;
        // The page ends with the hole that decided the match, so the holes missing from 18 were
        // not played.
        const int notPlayed = 18 - static_cast<int>(holePage.HoleDatas.size());
        const auto match = CrossStarSpider().groupListList[0][0];
        // With a lead of 0 the strokes decide, and the sign of the lead says nothing about the
        // winner. The bracket check below applies to tied matches as well.
        if (lead != 0) {
            EXPECT_EQ(lead < 0, GameLogic::Celebrity().IsPlayerEliminated());
        }
        EXPECT_EQ(match.teamDataList[0].state == CrossStarSpiderTeamData::State::Lose,
                  GameLogic::Celebrity().IsPlayerEliminated());
        const std::string up = std::to_string(std::abs(lead));
        // A lead of 3 with 2 holes left is written "3&2", a lead of 1 after all 18 holes "1up",
        // and a tied match has no score.
        EXPECT_EQ(match.Score, lead == 0 ? "" : notPlayed == 0 ? up + "up" : up + "&" + std::to_string(notPlayed));
        tiedMatches += lead == 0;
        // Four rounds of 600 seconds, so the whole cup is due.
        AdvanceTime(2400);
        while (GameLogic::Celebrity().GetFinishSchedule() < 4) GameLogic::Celebrity().Next();
        ASSERT_TRUE(GameLogic::Celebrity().Settle());
        AdvanceTime(3 * 86400);
    }
    EXPECT_LT(tiedMatches, 12);
    career_.log.TakeLines();
}

TEST_F(CelebrityCup, WrongClocksAndOldSavesDoNotBlockTheCup) {
    EXPECT_EQ(GameLogic::Celebrity().GetCountdownType(), 0);
    Invite();
    // Plays a round in 2027 and then turns the clock back by a year. The wait must still be no
    // longer than a whole cup of 4 * 600 seconds.
    SetTime("2027-03-10 09:00:00");
    GameLogic::Celebrity().Next();
    SetTime("2026-03-10 09:00:00");
    GameLogic::Celebrity().InitMatch([] {});
    EXPECT_LE(GameLogic::Celebrity().GetLeftTime(), 2400);

    // A start date years ahead must not lock the golfer out: InitMatch cuts the wait down to the
    // usual three days.
    Cup().startDate = Date::Parse("2030-01-01");
    GameLogic::Celebrity().InitMatch([] {});
    EXPECT_EQ(GameLogic::Celebrity().GetLeftTime(), 3 * 86400);

    // As if the finished cup had been saved without the next one.
    Cup().state = MatchState::END;
    GameLogic::Celebrity().InitMatch([] {});
    EXPECT_EQ(Cup().state, MatchState::PLAYING);
    EXPECT_EQ(GameLogic::Celebrity().GetFinishSchedule(), 0);

    // The cup contains a course or a celebrity that is no longer in the tables.
    const std::function<void()> damages[] = {
        [&] {
            for (const auto& round : Cup().schedules) round->scheduleId = 12345;
        },
        [&] { Cup().players[12345] = MakePlayer(12345, 0, 16); },
    };
    for (const auto& damageCup : damages) {
        // Each kind of damage gets a fresh cup, because InitMatch has replaced the one damaged
        // before.
        Cup() = {};
        GameLogic::Celebrity().InitMatch([] {});
        Invite();
        damageCup();
        // Empties the log, so that the counts below cover Next and InitMatch alone. Each of them
        // reports the damage in one line.
        career_.log.TakeLines();
        // A damaged cup can't be played, and the failed attempt must not count as a finished
        // round.
        EXPECT_FALSE(GameLogic::Celebrity().Next());
        EXPECT_EQ(GameLogic::Celebrity().GetFinishSchedule(), 0);
        EXPECT_EQ(career_.log.TakeLines().size(), 1u);
        GameLogic::Celebrity().InitMatch([] {});
        EXPECT_EQ(career_.log.TakeLines().size(), 1u);
        EXPECT_EQ(GameLogic::Celebrity().GetCountdownType(), 0);
        // Shows that the replacement is a complete cup: it takes an invitation and plays a round.
        Invite();
        EXPECT_TRUE(GameLogic::Celebrity().Next());
    }
}

// Whichever write fails, the files contain either the whole operation or nothing of it.
TEST_F(CelebrityCup, ActionIsSavedCompletelyOrNotAtAllWhenAWriteFails) {
    const auto round = [] { EXPECT_TRUE(GameLogic::Celebrity().Next()); };
    // The order matters: the sponsor step replaces the partner whom the invitation brought, the
    // rounds need a partner, and the prize needs all four rounds.
    const std::pair<const char*, std::function<void()>> steps[] = {
        {"invitation",
         [] { GameLogic::Celebrity().SelectTeammate(GameLogic::Celebrity().GetPlayerDataList()[3].playerId); }},
        {"sponsor",
         [] {
             // Picks a celebrity other than the partner: the first of the list, or the second if
             // the first is the partner.
             const int partner = GameLogic::Celebrity().GetTeammatePlayerData()->playerId;
             const auto all = GameLogic::Celebrity().GetPlayerDataList();
             EXPECT_TRUE(GameLogic::Celebrity().ForceSelectTeammate(all[all[0].playerId == partner ? 1 : 0].playerId));
         }},
        {"first round", round},
        {"second", round},
        {"third", round},
        {"final", round},
        {"gift",
         [] {
             EXPECT_GE(GameLogic::Celebrity().ClaimShaftMasterReward(), 0);
             EXPECT_EQ(GameLogic::Celebrity().ClaimShaftMasterReward(), -1) << "already claimed";
         }},
        {"prize", [] { EXPECT_TRUE(GameLogic::Celebrity().Settle()); }},
    };
    // Goes through the steps once for each position of the failing write, with a cup of its own
    // each time.
    for (int write = 0; write < 6; ++write) {
        Cup().shaftMaster = 100;
        SaveGolferAndAccount();
        for (const auto& [name, step] : steps) {
            const auto before = career_.disk->SaveCount();
            career_.disk->writesUntilFailure = write;
            step();
            const auto after = career_.disk->SaveCount();
            // -1 turns the failure off. This has to happen before WritePendingSaves, which then
            // writes what the failed step still owes.
            career_.disk->writesUntilFailure = -1;
            WritePendingSaves();
            const auto finished = career_.disk->SaveCount();
            EXPECT_NE(before, finished) << name;
            // Right after the failure, the disk must stand where it was before the step or already
            // at its end. A value in between would mean that part of the step was written.
            EXPECT_TRUE(after == before || after == finished) << name << ", write " << write;
        }
        // The settled cup is followed by a pause of three days, and the invitation of the next
        // pass needs an open cup.
        AdvanceTime(3 * 86400);
    }
    career_.log.TakeLines();
}
}  // namespace
