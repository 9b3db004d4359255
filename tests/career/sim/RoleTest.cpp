/*
 * Follows golfers from their first day to retirement and checks what is left in the golfer's data,
 * the summary and the account. Each test builds its own Career, calls the GameLogic managers and
 * then reads the data directly. Two clocks matter: the device's time, which brings energy back and
 * is moved with Clock, and the golfer's own date, today, which outdates messages. Many values are
 * set right at a limit, so a small change of a rule shows at once.
 */
#include <gmock/gmock.h>

#include "Career.h"
#include "career/sim/BattleManager.h"
#include "career/sim/Entrants.h"
#include "career/sim/MessageManager.h"
#include "career/sim/Messages.h"
#include "career/sim/RoleManager.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfStoryEnums.h"
#include "data/save/DataManager.h"
#include "data/save/RecordUtil.h"
#include "facade/Refusal.h"
#include "facade/RewardUtil.h"
#include "facade/TrainMessage.h"
#include "facade/Training.h"

using testing::ElementsAre;
using testing::HasSubstr;

TEST(Role, StartsOnTheMostRecentFirstOfSeptember) {
    Career career;  // created on 15 March 2025
    EXPECT_EQ(career.Role().birthDate, Date(2024, 9, 1));
    EXPECT_EQ(career.Summary().age, 18);
    EXPECT_EQ(career.Role().status, 80);
    EXPECT_EQ(GameLogic::Role().GetEnergy(), 200);
    EXPECT_THAT(career.Summary().honorGetIds, ElementsAre(1));
    EXPECT_EQ(career.Account().lastPlayed, career.Role().roleId);
    EXPECT_THAT(career.Role().messageList[0].Message, HasSubstr("Ann"));
    // On the first of September itself, that same day counts. Startup has to follow the change of
    // the clock, and NewRole both, for the new golfer to start on the new date.
    Clock::SetUtcTicks(DateTime(2025, 9, 1, 10).ticks);
    TimeUtils::Startup();
    career.NewRole();
    EXPECT_EQ(career.Role().birthDate, Date(2025, 9, 1));

    // 364 days lead to 31 August 2026, the last day at 18, and one more reaches the birthday.
    GameLogic::Role().AddGameDay(364);
    EXPECT_EQ(career.Summary().age, 18);
    GameLogic::Role().AddGameDay(1);
    EXPECT_EQ(career.Summary().age, 19);
}

TEST(Role, LoginAndDeletionUpdateTheAccount) {
    Career career;
    const int second = FastLink::RoleId();
    GameLogic::Role().LoginRole(77);
    EXPECT_EQ(FastLink::RoleId(), second) << "an unknown id keeps the current golfer";
    GameLogic::Role().LoginRole(1);
    EXPECT_EQ(FastLink::RoleId(), 1);
    EXPECT_EQ(career.Account().lastPlayed, 1);
    GameLogic::Role().DeleteRole(1);
    EXPECT_FALSE(DataManager::Instance().roleData) << "a deleted golfer is no longer played";
    EXPECT_THAT(career.Account().roleIds, ElementsAre(second));
    EXPECT_FALSE(career.disk->PowerCutDisk::Saves().contains("UserData1.dat"));
    career.log.TakeLines();
}

TEST(Role, StaysRetiredWhenItsSummaryIsRepaired) {
    Career career;
    // The summary is saved before the retirement and the golfer's data after it, so an older
    // summary on disk may still show a running career. After the damage, the retirement has to be
    // found in the golfer's own data.
    SaveData(career.Summary());
    GameLogic::RoleManager::Instance().Retire();
    SaveData(career.Role());
    const auto shownAbilities = career.Summary().abilityDic;
    const std::string file = RecordUtil::MakeFileDirPath("", "UserMinData" + std::to_string(FastLink::RoleId()));
    for (const char* copy : {"", ".old"}) {  // first the summary is damaged, then its copy as well
        career.disk->Write(file, "noise", true);
        // The empty string is the first pass and leaves the copy alone; in the second pass both
        // files are damaged.
        if (*copy) career.disk->Write(file + copy, "noise", true);
        career.Reload();
        EXPECT_TRUE(career.Summary().isRetire);
        EXPECT_EQ(career.Summary().abilityDic, shownAbilities);
        GameLogic::Round().Next(true);
        EXPECT_EQ(GameLogic::Round().NextResult(), GameState::END);
    }
    // Neither the repairs nor the calls of Next may count the same retirement again.
    EXPECT_EQ(career.Account().rebirthCount, 1);
    career.log.TakeLines();
}

TEST(Role, RetirementRefundsPrepaidServices) {
    for (const bool retiredInOldVersion : {false, true}) {  // true: retired in an older version, which refunded nothing
        SCOPED_TRACE(retiredInOldVersion);
        Career career;
        career.Account().SetDiamond(1000);
        const ConfPersonalTrian& coach = ConfTable<ConfPersonalTrian>().GetOrThrow(301);
        EXPECT_EQ(GameLogic::Train().LearnPersonalSkill(&coach), "");
        const ConfSpecialTrain* course = nullptr;
        for (const ConfSpecialTrain& row : ConfTable<ConfSpecialTrain>().GetList()) {
            // An empty text means that the course was accepted. The pointer keeps the last
            // accepted one, whose experience is checked after the retirement.
            if (GameLogic::Train().LearnSpecialSkill(row.Id).empty()) course = &row;
        }
        ASSERT_TRUE(course);
        const int oldExperience = GameLogic::Ability().GetAbility(course->Ability)->CurExp;
        career.Role().luckyBallData = {.LeftCount = 5, .AddRate = 20};  // refunded at 3 diamonds a round
        career.Role().energy = career.Role().status = 40;
        if (retiredInOldVersion) {
            // Only the flag is set, without a call of Retire, so nothing is paid out yet. The
            // login has to make up for it, and both ways must end in the same state.
            career.Summary().isRetire = true;
            SaveData(career.Summary());
            SaveData(career.Role());
            GameLogic::Role().LoginRole(FastLink::RoleId());
        } else {
            GameLogic::RoleManager::Instance().Retire();
        }
        // Five unused rounds at 3 diamonds give 15. The second login below must not change this
        // sum, even after everything was read from disk again.
        EXPECT_EQ(career.Account().Diamond(), 1000 + 15);
        for (const auto& message : career.Role().messageList)
            EXPECT_THAT(message.Message, Not(HasSubstr(coach.Name.Text()))) << "it would stay on the home for good";
        career.Reload();
        GameLogic::Role().LoginRole(FastLink::RoleId());
        EXPECT_EQ(career.Account().Diamond(), 1000 + 15) << "a login refunds nothing again";
        EXPECT_GT(GameLogic::Ability().GetAbility(course->Ability)->CurExp, oldExperience);
        EXPECT_TRUE(GameLogic::Role().IsEnergyFull());
        EXPECT_EQ(career.Role().status, 100);

        const std::string refusal = i18nManager::i18n("cs_career_over");
        EXPECT_EQ(GameLogic::Train().LearnPersonalSkill(&coach), refusal);
        for (const ConfSpecialTrain& row : ConfTable<ConfSpecialTrain>().GetList()) {
            if (&row != course) EXPECT_EQ(GameLogic::Train().LearnSpecialSkill(row.Id), refusal);
        }
        // ReasonKeyIfUseless gives a key if an offer is of no use to the golfer, and nothing
        // otherwise. These three are useless once the career is over.
        for (const char* offer : {"6:100:10", "3:310001:1", "1:3:50"}) {
            EXPECT_TRUE(Refusal::ReasonKeyIfUseless(*RewardUtil::StrToReward(offer))) << offer;
        }
        EXPECT_FALSE(Refusal::ReasonKeyIfUseless(*RewardUtil::StrToReward("3:300001:1"))) << "tours are for everybody";
        career.log.TakeLines();
    }
}

TEST(Role, RegainsEnergyInRealTime) {
    Career career;
    auto& role = GameLogic::RoleManager::Instance();
    career.Role().energy = 100;
    career.Role().energyUpdate = TimeUtils::UTCTimeStampByStartup();
    // One point returns every 30 seconds, so 90 seconds bring 3. The 97 points still missing to
    // 200 take 97 * 30 = 2910 seconds.
    Clock::Advance(90);
    EXPECT_EQ(role.GetEnergy(), 103);
    EXPECT_EQ(role.EnergyCD(), 2910);
    role.ModifyHp(-3);
    EXPECT_EQ(role.GetEnergy(), 100);
    role.ModifyHp(150);
    EXPECT_EQ(role.GetEnergy(), 200);
    EXPECT_TRUE(role.IsEnergyFull());
    // A new golfer has 80, so -100 would go below zero but stops at the lower limit of 30. The
    // upper limit is 100.
    role.ModifyStatus(-100);
    EXPECT_EQ(career.Role().status, 30);
    role.ModifyStatus(1000);
    EXPECT_EQ(career.Role().status, 100);

    // The device's clock was set back since the last change.
    career.Role().energy = 100;
    // The last change now lies one day ahead, counted in milliseconds. The negative time since
    // then must not take energy away.
    career.Role().energyUpdate = TimeUtils::UTCTimeStampByStartup() + 86'400'000;
    SaveData(career.Role());
    role.LoginRole(FastLink::RoleId());
    EXPECT_EQ(role.GetEnergy(), 100);
}

TEST(Role, AllotsExperienceInFourShares) {
    Career career;
    // Each step gives the remaining points divided by the remaining shares, rounded down: 10 / 4 =
    // 2, 8 / 3 = 2, 6 / 2 = 3 and 3 / 1 = 3. A fifth step finds nothing left.
    GameLogic::Role().AddFreeExp(10);
    std::vector<int> shares;
    for (int step = 0; step < 5; ++step) {
        const auto exp = GameLogic::Role().NextExp(ConfAbilityEnum::Chip_Shot);
        shares.push_back(exp.freeExpBefore - exp.freeExpAfter);
    }
    EXPECT_THAT(shares, ElementsAre(2, 2, 3, 3, 0));
}

TEST(Feed, WarnsOnceAndHidesOutdatedWarnings) {
    Career career;
    auto& feed = GameLogic::MessageManager::Instance();
    career.Role().messageList.clear();
    // Energy and form are both one below their limits, 40 and 60. The time of the last change is
    // set to now, so that no old waiting time brings energy back.
    career.Role().energy = 39;
    career.Role().energyUpdate = TimeUtils::UTCTimeStampByStartup();
    career.Role().status = 59;
    for (int day = 0; day < 3; ++day) GameLogic::RoleManager::Instance().DailyRefresh();
    EXPECT_EQ(career.Role().messageList.size(), 2u);
    EXPECT_TRUE(feed.MessageExist(MessageType::HP_NOT_ENOUGH));
    const auto visibleMessages = [&] { return feed.GetMainMessageList().size(); };
    EXPECT_EQ(visibleMessages(), 2u);
    career.Role().status = 60;  // form has recovered by itself
    EXPECT_EQ(visibleMessages(), 1u);
    career.Role().energy = 40;
    EXPECT_EQ(visibleMessages(), 0u);
    // A handled warning no longer counts as existing. Once the day has changed, RemoveTimeOut
    // leaves one of the two messages.
    feed.SetHandleMessageByType(MessageType::HP_NOT_ENOUGH, true);
    EXPECT_FALSE(feed.MessageExist(MessageType::HP_NOT_ENOUGH));
    career.Role().today = career.Role().today.AddDays(1);
    feed.RemoveTimeOut();
    EXPECT_EQ(career.Role().messageList.size(), 1u);
}

TEST(Feed, NewOfferCanAppearOnceTheLastIsBought) {
    Career career;
    const auto offer = [] {
        return GameLogic::Message().AddMessage(Messages::GiftSale(ConfTriggerShopTypeEnum::GolfShaftSale, 7, 0), true);
    };
    EXPECT_TRUE(offer());
    EXPECT_FALSE(offer());
    EXPECT_FALSE(GameLogic::Role().BuyTriggerGift(1101).empty());
    // The day has to move on before RemoveTimeOut, which then makes room for the next offer.
    career.Role().today = career.Role().today.AddDays(1);
    GameLogic::MessageManager::Instance().RemoveTimeOut();
    EXPECT_TRUE(offer());
}

TEST(Feed, SeparatesNamesByCommasInEnglish) {
    Career career;
    const auto text = [] {
        // Two abilities, because a single name needs no separator.
        return TrainMessage::Create({ConfAbilityEnum::Chip_Shot, ConfAbilityEnum::Flop_Shot}, {}).Message;
    };
    EXPECT_THAT(text(), HasSubstr(", "));
    EXPECT_THAT(text(), Not(HasSubstr("、")));
}

TEST(Feed, ShowsNewestMessagesFirst) {
    Career career;
    auto& feed = GameLogic::MessageManager::Instance();
    career.Role().messageList.clear();
    const auto add = [&](int day, const char* text) {
        MessageBase message;
        message.Message = text;
        message.Ctime = Date(2025, 3, day);
        message.Expiredtime = Date(2025, 3, 9);
        feed.AddMessage(message, false);
    };
    add(5, "a");
    add(5, "b");
    add(6, "c");
    add(7, "");
    // Messages still show on the day they expire. Newer days come first, but within a day the
    // order of arrival holds, so "a" stays before "b".
    career.Role().today = Date(2025, 3, 9);
    std::string texts;
    for (const MessageBase* message : feed.GetMainMessageList()) texts += message->Message;
    EXPECT_EQ(texts, "cab");

    // Twelve are collected, but the list keeps no more than ten.
    for (int i = 0; i < 12; ++i) feed.CollectWorldMessage(ConfMainMsgEnum::WorldMsgRankTop, {"x", std::to_string(i)});
    EXPECT_EQ(career.Role().worldMessageList.size(), 10u);
    career.Role().worldMessageList.resize(2);
    for (int i = 0; i < 20; ++i) EXPECT_EQ(feed.GetWorldMessage(), &career.Role().worldMessageList[0]);
}

TEST(Feed, AnswerToALifeEventBringsItsReward) {
    Career career;
    // Number 4 has no row, so that answer gives an empty text. The placeholders in the first
    // message are filled from the first of its two rewards.
    SetTable<ConfGameEventUserChoose>(
        "Id,GameEventId,Reward,Message\n1,9,1:1:12000|1:5:-3,got {value} {propName}\n2,9,1:1:5,\n3,9,,shrug\n"
        "5,9,1:3:30|1:5:15,slept\n");
    const auto answer = [&](int id) { return GameLogic::Message().AnswerMessage(9, id); };
    const std::int64_t money = career.Role().money;
    EXPECT_THAT(answer(1), HasSubstr("got 12,000 "));
    EXPECT_EQ(career.Role().money, money + 12000);
    EXPECT_EQ(answer(2), "");
    EXPECT_EQ(answer(3), "shrug");
    EXPECT_EQ(answer(4), "");
    career.Role().energy = 200;
    career.Role().status = 95;
    // The text names what was really gained: energy is full at 200 and gets 0 of 30, form stops at
    // 100 and gets 5 of 15.
    EXPECT_THAT(answer(5), AllOf(HasSubstr("</b> +0,"), HasSubstr("</b> +5")));
    // Still only the money of answer 1. Answer 2 has a reward in the table but no message, and it
    // pays nothing.
    EXPECT_EQ(career.Role().money, money + 12000);
    career.log.TakeLines();
}

TEST(PlayersRound, CostsEnergyAndForm) {
    Career career;
    auto& battle = GameLogic::BattleManager::Instance();
    career.Role().energyUpdate = TimeUtils::UTCTimeStampByStartup();
    career.Role().energy = 20;
    career.Role().status = 64;
    EXPECT_EQ(battle.CheckPlayerSatus(15), PlayerStatus::NORMAL);
    EXPECT_EQ(GameLogic::Role().GetEnergy(), 5);
    // Only 5 of the 15 points needed are left. The round is refused and takes no energy.
    EXPECT_EQ(battle.CheckPlayerSatus(15), PlayerStatus::HP_NOT_ENOUGH);
    EXPECT_EQ(GameLogic::Role().GetEnergy(), 5);
    EXPECT_EQ(battle.CheckPlayerSatus(5), PlayerStatus::STATUS_BAD);
    EXPECT_EQ(career.Role().status, 58);
}

TEST(PlayersRound, ScoreDependsOnRankHolesAndProgress) {
    Career career;
    auto& battle = GameLogic::BattleManager::Instance();
    PlayerData player = MakePlayer(FastLink::RoleId(), 0, 0);
    // CalculateScore stores the new rank in lastRank, as the last check of this test shows, so it
    // has to be set again before each call.
    const auto score = [&](int rank, int lastRank) {
        player.rank = rank;
        career.Role().lastRank = lastRank;
        return battle.CalculateScore(player);
    };
    // Rank 1 gives (100 - 1) * 5 = 495. Each place gained gives 2 more, here 49 * 2 = 98, up to
    // 200. A fall from 1 to 100 costs nothing.
    EXPECT_EQ(score(1, 50), 495 + 98);
    EXPECT_EQ(score(1, 150), 495 + 200);
    EXPECT_EQ(score(100, 1), 0);
    player.holeStrokes = {0, 0, 0};
    EXPECT_EQ(score(100, 1), 100);
    player.holeStrokes = {2, 0, 1, 1};  // the squares add up to 6; divided by 4 holes and rounded down, that is 1
    EXPECT_EQ(score(100, 1), 50);
    AddMatchData(player.stats, MatchDataId::TOTAL, -4);
    AddMatchData(player.stats, MatchDataId::BIRDIE, 2);
    AddMatchData(player.stats, MatchDataId::EAGLE, 1);
    // On top of the 50 for the holes come 20 for a total of 4 under par, 1 for each of the two
    // birdies and 2 for the eagle.
    EXPECT_EQ(score(100, 1), 50 + 20 + 2 + 2);
    EXPECT_EQ(career.Role().lastRank, 100);
}

TEST(PlayersRound, WearsOutTheBall) {
    Career career;
    BallData& balls = career.Role().ballData;
    balls.ballId = ConfGolfBallEnum::Sand;
    balls.balls[ConfGolfBallEnum::Sand] = 14;
    BattleData round;
    PlayerData& player = round.players[FastLink::RoleId()] = MakePlayer(FastLink::RoleId(), 0, 0);
    player.holeStrokes.assign(18, 0);
    GameLogic::BattleManager::Instance().CalculateBallDurability(round);
    // A round takes half a point per hole, so 18 holes cost 9. Ten holes then cost the last 5, and
    // the used-up ball is removed and replaced by the normal one.
    EXPECT_EQ(balls.balls[ConfGolfBallEnum::Sand], 5);
    player.holeStrokes.assign(10, 0);
    GameLogic::BattleManager::Instance().CalculateBallDurability(round);
    EXPECT_FALSE(balls.balls.contains(ConfGolfBallEnum::Sand));
    EXPECT_EQ(balls.ballId, ConfGolfBallEnum::Normal);
}
