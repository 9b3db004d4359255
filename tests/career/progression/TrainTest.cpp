/*
 * Checks training over time: talent points, hired trainers and special training, with their
 * effects on experience, energy, money and diamonds. PlayStep moves the calendar and the step's
 * day count together and then lets the training manager settle the whole step at once. Hiring and
 * special training return an empty string on success and an error text on refusal, so tests
 * compare that text and then the golfer's balances. Several tests reload the golfer to show that
 * the saved state agrees with the one in memory. Expected amounts are whole numbers, and the
 * rounding is part of what is tested.
 */
#include <gmock/gmock.h>

#include <random>

#include "career/Golfer.h"
#include "career/progression/TrainManager.h"
#include "core/i18nManager.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfGoalEnums.h"
#include "facade/DayResults.h"
#include "facade/Goals.h"
#include "facade/Golfers.h"

using GameLogic::TrainManager;
using testing::ElementsAre;
using enum ConfTalentEnum;
using enum PersonalTrainType;

namespace {
void SetTrainerTable() {
    // Ann and Bob share a type, so hiring one replaces the other. Types 1 and 2 are paid with
    // money for seven days, for example 700 / 7 = 100 a day for Ann. Type 3 is paid with diamonds
    // for its whole term, one a day for both Dee and Eve.
    SetTable<ConfPersonalTrian>(
        "Id,Name,Type,Ratio,WeekCost,LastDays\n1,Ann,1,20,700,7\n2,Bob,1,50,7000,7\n3,Cid,2,50,700,7\n"
        "4,Dee,3,20,30,30\n5,Eve,3,50,90,90\n");
}
const ConfPersonalTrian* Trainer(int id) { return ConfTable<ConfPersonalTrian>().GetByID(id); }

// A career step of that many days.
void PlayStep(int days) {
    // Days of the previous step must not be settled a second time.
    FastLink::Result().Reset();
    for (int i = 0; i < days; ++i) {
        GameLogic::Role().AddGameDay(1);
        FastLink::Result().AddDay();
    }
    // Called once after the loop, so a step of seven days is settled as one amount and rounded
    // once.
    GameLogic::Train().CheckTrain();
}
int Exp(int ability) { return GameLogic::Ability().GetAbility(ability)->CurExp; }
}  // namespace

TEST(Training, EachTalentTakesAtMostSixPoints) {
    Golfer golfer;
    TrainManager& train = TrainManager::Instance();
    struct Case {
        int point;
        bool isAccepted;
        int placed, free;
    };
    // Power holds at most 6 of the 8 points, and a refused change leaves both numbers as they
    // were. For example, 4 + 5 is too many, 4 + 2 just fits. The smallest integer tests that a
    // huge negative change is refused too.
    for (const Case& c : std::vector<Case>{{-1, false, 0, 8},
                                           {4, true, 4, 4},
                                           {5, false, 4, 4},
                                           {2, true, 6, 2},
                                           {1, false, 6, 2},
                                           {-6, true, 0, 8},
                                           {INT32_MIN, false, 0, 8}}) {
        EXPECT_EQ(train.AddTalentPoint(Power, c.point), c.isAccepted);
        EXPECT_EQ(train.GetUserAddPoint(Power), c.placed);
        EXPECT_EQ(train.GetTalentFreePoint(), c.free);
    }
    // The default points are counted apart from the user's, which are back at 0 here.
    EXPECT_EQ(train.GetDefaultAddPoint(Power), 2);
    // One point would fit, so the refusal is due to the talent value.
    EXPECT_FALSE(train.AddTalentPoint(ConfTalentEnum(5), 1));
}

TEST(Training, CareerStepTrainsAbilitiesAndCostsEnergy) {
    Golfer golfer;
    SetTrainerTable();
    i18nManager::LoadTxtByLanguage();
    TrainManager& train = TrainManager::Instance();
    golfer.Role().energy = 100;
    const int before1 = Exp(1), before4 = Exp(4);
    PlayStep(7);
    // Each talent has 2 points, which bring 14 in 7 days: 4 for each of three abilities, or 14 for a single one. The
    // talent Impact has no abilities.
    EXPECT_EQ(Exp(1), before1 + 4);
    EXPECT_EQ(Exp(4), before4 + 14);
    EXPECT_EQ(golfer.Role().energy, 100 + 14 - 3);  // training three talents costs 3.9, rounded down
    ASSERT_EQ(golfer.Role().messageList.size(), 1u);
    EXPECT_THAT(golfer.Role().messageList[0].Message, testing::StartsWith("trained: ability"));

    // The first step left 111, so energy is set back to make the second sum easy to follow.
    golfer.Role().energy = 100;
    EXPECT_EQ(train.LearnPersonalSkill(Trainer(3)), "");
    PlayStep(7);
    // The trainer adds 50 percent to the 14 points of seven days: 14 * 1.5 = 21.
    EXPECT_EQ(Exp(4), before4 + 14 + 21);
    // 3.9 * 1.8 = 7.02, which is rounded down to 7.
    EXPECT_EQ(golfer.Role().energy, 100 + 14 - 7);  // the trainer makes it 1.8 times as much

    FastLink::RoleMiniData().age = 70;
    EXPECT_EQ(train.GetDailyTotalEnergyOutput(7), 14);  // no row for this age: nothing is taken off
    FastLink::RoleMiniData().age = 19;
    EXPECT_EQ(train.GetDailyTotalEnergyOutput(7), 7);
    EXPECT_EQ(train.GetDailyTotalEnergyOutput(0), 0);
}

TEST(Training, ExperienceForAMissingAbilityGoesToTheOthers) {
    Golfer golfer;
    golfer.Role().abilityDic.Remove(ConfAbilityEnum::Fade_Draw);
    const int before = Exp(12);
    // 77 days with 2 points bring 154. As 77 is a multiple of 11, the expected share of 14 has no
    // remainder that could hide a wrong divisor.
    TrainManager::Instance().CheckTalentTrain(77);
    EXPECT_EQ(Exp(12), before + 77 * 2 / 11);
}

TEST(Training, ARefusedHireChangesNothing) {
    Golfer golfer;
    SetTrainerTable();
    TrainManager& train = TrainManager::Instance();
    golfer.Role().money = 7700;
    EXPECT_EQ(train.LearnPersonalSkill(nullptr), "no ConfPersonalTrian");
    EXPECT_EQ(train.LearnPersonalSkill(Trainer(1)), "");
    EXPECT_EQ(golfer.Role().money, 7000);
    EXPECT_EQ(train.GetPersonalTrainRate(Physical), 20);
    EXPECT_EQ(train.LearnPersonalSkill(Trainer(1)), i18nManager::i18n("cs_already_training"));

    // Bob costs 7000, and replacing Ann on the day she was hired returns her full price: 6299 +
    // 700 = 6999.
    golfer.Role().money = 6299;  // with the refund of 700, this is 1 too little
    golfer.disk->saveCounts.clear();
    EXPECT_EQ(train.LearnPersonalSkill(Trainer(2)), i18nManager::i18n("cs_lack_money"));
    EXPECT_EQ(golfer.Role().money, 6299);
    EXPECT_TRUE(train.IsPersonalLearning(1));
    // Whether the money suffices has to be decided before Ann is dismissed. Otherwise a refused
    // hire would already have changed and saved the role.
    EXPECT_EQ(golfer.disk->SaveCount(), 0);
    EXPECT_THAT(golfer.log.TakeLines(LogLevel::Information), testing::Each(testing::Not(testing::HasSubstr("refund"))))
        << "there was no refund";

    golfer.Role().money = 6300;
    EXPECT_EQ(train.LearnPersonalSkill(Trainer(2)), "");
    EXPECT_EQ(golfer.Role().money, 0);
    EXPECT_EQ(train.LearnPersonalSkill(Trainer(4)), i18nManager::i18n("cs_lack_diamond"));
    golfer.Account().SetDiamond(30);
    golfer.disk->saveCounts.clear();
    EXPECT_EQ(train.LearnPersonalSkill(Trainer(4)), "");
    // The diamonds belong to the account and the contract to the role, so both are saved.
    EXPECT_EQ(golfer.disk->SaveCount(), 2);
    // Dee's term has 10 of its 30 days left, which returns 10 diamonds. Bob's seven days run out,
    // and with no money he can't be paid again, so the weekly cost drops to 0.
    PlayStep(20);
    train.StopPersonalTrain(AdvancedExp, 2);
    EXPECT_EQ(golfer.Account().Diamond(), 10);  // a third of the term was left
    EXPECT_EQ(train.GetPersonalTrainTotalWeekCost(), 0);
    golfer.Reload();
    EXPECT_EQ(golfer.Account().Diamond(), 10);
    // Id 0 marks a type without a trainer.
    EXPECT_EQ(train.GetPersonalTrainData(AdvancedExp)->Id, 0);
}

TEST(Training, HiringAndDismissingNeverEarnsMoney) {
    Golfer golfer;
    SetTrainerTable();
    TrainManager& train = TrainManager::Instance();
    for (int i = 0; i < 100; ++i) {
        // The trainers alternate, so none is refused as already hired. No day passes, so each
        // replacement or dismissal returns the full price.
        EXPECT_EQ(train.LearnPersonalSkill(Trainer(i % 2 + 1)), "");
        if (i % 3 == 0) train.StopPersonalTrain(Physical, 2);
    }
    train.StopPersonalTrain(Physical, 2);
    EXPECT_EQ(golfer.Role().money, 50000);
    const auto spent = [] { return GameLogic::Achv().GetAchvSaveValue(ConfAchvTriggerEnum::COST_MONEY); };
    EXPECT_EQ(spent(), 0) << "refunded money doesn't count as spent";
    train.LearnPersonalSkill(Trainer(1));
    // The amount spent has to be saved both when it grows and when a refund lowers it.
    golfer.Reload();
    EXPECT_EQ(spent(), 700);
    train.StopPersonalTrain(Physical, 2);
    golfer.Reload();
    EXPECT_EQ(spent(), 0);

    train.LearnPersonalSkill(Trainer(1));
    // Steps of one day settle the contract 70 times, which would show a period that is paid twice.
    for (int day = 0; day < 70; ++day) PlayStep(1);
    EXPECT_EQ(spent(), 700 * 12) << "ten weeks, the current one and the next, however short the steps are";
    train.StopPersonalTrain(Physical, 2);

    golfer.Account().SetDiamond(10'000);
    std::mt19937 random(3);
    // Only played steps advance the day, so many hires and dismissals can happen on the same date.
    for (int day = 0; day < 1000;) {
        // The balances before the action serve only as the message if a check below fails.
        const std::int64_t money = golfer.Role().money;
        const int diamonds = golfer.Account().Diamond();
        const int id = static_cast<int>(random() % 5) + 1;
        switch (random() % 4) {
            case 0: train.LearnPersonalSkill(Trainer(id)); break;
            case 1: train.StopPersonalTrain(Trainer(id)->Type, 2); break;
            default:
                // About one step in ten lasts 60 days, longer than a term of 7 or 30 days, so
                // several payments can fall due within a single step.
                const int days = random() % 10 ? static_cast<int>(random() % 7) + 1 : 60;
                PlayStep(days);
                day += days;
                // Every trainer who was paid is working.
                for (const auto& [type, trainer] : golfer.Role().trainData.PersonalTrain) {
                    EXPECT_TRUE(trainer.Id == 0 || trainer.IsWork()) << day;
                }
        }
        // A refund never gives more than was paid for the days that are left.
        std::int64_t moneyWithRefunds = golfer.Role().money;
        int diamondsWithRefunds = golfer.Account().Diamond();
        for (const auto& [type, trainer] : golfer.Role().trainData.PersonalTrain) {
            const auto* conf = trainer.Cfg();
            if (trainer.Id == 0 || !conf) continue;
            const int remainingDays = TimeUtils::GetDays(golfer.Role().today, trainer.EndTime);
            if (type == AdvancedExp) {
                // Multiplying first keeps the fraction until the end: 10 days of Dee's term give
                // 10 * 30 / 30 = 10, while 30 / 90 days would already be 0 for a cheaper trainer.
                diamondsWithRefunds += remainingDays * conf->WeekCost / conf->LastDays;
            } else {
                // Money prices are per week whatever the term is: 3 days of Ann give 3 * 700 / 7 =
                // 300.
                moneyWithRefunds += remainingDays * conf->WeekCost / 7;
            }
        }
        EXPECT_LE(moneyWithRefunds, 50000) << day;
        EXPECT_LE(diamondsWithRefunds, 10'000) << day;
        EXPECT_GE(golfer.Role().money, 0) << money;
        EXPECT_GE(golfer.Account().Diamond(), 0) << diamonds;
    }
}

TEST(Training, ATrainerWhoCannotBePaidLeaves) {
    Golfer golfer;
    SetTrainerTable();
    TrainManager& train = TrainManager::Instance();
    // After the first payment of 700 only 300 is left, less than another week costs.
    golfer.Role().money = 1000;
    train.LearnPersonalSkill(Trainer(1));
    golfer.log.TakeLines();
    PlayStep(3);  // 4 paid days are refunded, as 300 is too little for the next period
    EXPECT_EQ(golfer.Role().money, 300 + 400);
    EXPECT_EQ(train.GetPersonalTrainData(Physical)->Id, 0);
    EXPECT_EQ(golfer.Role().messageList.back().Message, "Ann left");

    // The refund brought the money to exactly 700, just enough to hire Ann again.
    train.LearnPersonalSkill(Trainer(1));
    // The second argument selects the message: 1 tells that the trainer stays below, unlike the
    // departure above.
    train.StopPersonalTrain(Physical, 1);
    EXPECT_EQ(golfer.Role().messageList.back().Message, "Ann stays below");

    // A promotion ends all contracts, also those of trainers of the new tier.
    SetTable<ConfPersonalTrian>("Id,Name,MatchType,Type,Ratio,WeekCost,LastDays\n1,Ann,1003,1,20,700,7\n");
    FastLink::RoleMiniData().matchId = ConfMatchEnum::Tier_A;
    train.LearnPersonalSkill(Trainer(1));
    train.StopPersonalTrain(Physical, 1);
    EXPECT_EQ(golfer.Role().messageList.back().Message, "Ann stays below");
}

TEST(Training, SpecialTrainingTakesTheMostEnergyWhenOneDayIsLeft) {
    Golfer golfer;
    SetTable<ConfSpecialTrain>("Id,Name,ExpBase,TrainTime,Requires,ApSpeed,Ability\n1,chips,30,14,3:5,2,8\n");
    // Without talent training, the special training is the only thing that uses energy.
    golfer.Role().trainData.talentDict.clear();
    golfer.Role().energy = 100;
    TrainManager::Instance().LearnSpecialSkill(1);
    PlayStep(13);
    // The last day is free, so the highest cost is 13 days at 2 energy, (14 - 1) * 2. The 13 days
    // also bring 26 energy, which cancels it out.
    EXPECT_EQ(TrainManager::MaxEnergyCost(ConfTable<ConfSpecialTrain>().GetOrThrow(1)), 26);
    EXPECT_EQ(golfer.Role().energy, 100 + 26 - 26);
}

TEST(Training, SpecialTrainingEndsOnceAfterItsDays) {
    Golfer golfer;
    SetTable<ConfSpecialTrain>(
        "Id,Name,ExpBase,TrainTime,Requires,ApSpeed,Ability\n1,chips,30,14,3:5,1,8\n2,putts,30,28,3:60,1,9\n");
    TrainManager& train = TrainManager::Instance();
    // Refusals come first, while nothing is being trained: an unknown id, then a requirement of 60
    // that isn't met, then a lack of diamonds.
    EXPECT_EQ(train.LearnSpecialSkill(9), "ConfSpecialTrain not exists");
    EXPECT_EQ(train.LearnSpecialSkill(2), i18nManager::i18n("cs_not_meet_learn_req"));
    EXPECT_EQ(train.SpeedUpSpecialTrainCD(), i18nManager::i18n("cs_lack_diamond"));
    EXPECT_EQ(train.LearnSpecialSkill(1), "");
    EXPECT_EQ(train.LearnSpecialSkill(1), i18nManager::i18n("cs_sameskill_once_learn"));
    // Only one special training can run at a time, so the second is now refused for that reason
    // and no longer for its requirement.
    EXPECT_EQ(train.LearnSpecialSkill(2), i18nManager::i18n("cs_some_skill_training"));

    const int before = Exp(8);
    golfer.Role().trainData.talentDict.clear();
    golfer.Role().energy = 100;
    // Seven days bring 14 energy and cost 1 each. The training needs 14 days, so no event is
    // expected yet.
    PlayStep(7);
    EXPECT_EQ(golfer.Role().energy, 100 + 14 - 7);
    EXPECT_TRUE(FastLink::Result().GetEvents().empty());
    PlayStep(2);
    EXPECT_EQ(golfer.Role().energy, 100 + 18 - 9) << "each day costs energy only once";
    // 7 + 2 + 5 days complete the 14.
    PlayStep(5);
    EXPECT_EQ(golfer.Role().energy, 100 + 18 - 9 + 10);  // the step in which the training ends costs nothing
    // 30 a day for 14 days, paid out as one amount at the end.
    EXPECT_EQ(Exp(8), before + 420);
    ASSERT_EQ(FastLink::Result().GetEvents().size(), 1u);
    EXPECT_EQ(FastLink::Result().GetEvents()[0]->ToString(),
              "SkillTrainCompleteResult EventId:SkillTrainComplete, SkillId:1, TotalExp:420, LastLevel:5, NowLevel:9");
    EXPECT_EQ(golfer.Role().messageList.back().Message, "chips is over");
    // A finished training can't be repeated, just like a running one.
    EXPECT_EQ(train.LearnSpecialSkill(1), i18nManager::i18n("cs_sameskill_once_learn"));
}

TEST(Training, DiamondsHalveTheRemainingTrainingDays) {
    Golfer golfer;
    SetTable<ConfSpecialTrain>("Id,Name,ExpBase,TrainTime,Requires,ApSpeed,Ability\n1,chips,30,5,3:1,1,8\n");
    TrainManager& train = TrainManager::Instance();
    golfer.Account().SetDiamond(100);
    // With enough diamonds the reason is the missing training. Nothing may be charged for it.
    EXPECT_EQ(train.SpeedUpSpecialTrainCD(), i18nManager::i18n("cs_no_skill_item"));
    EXPECT_EQ(golfer.Account().Diamond(), 100);
    train.LearnSpecialSkill(1);
    // Half of the remaining days is rounded down, 5 to 2 to 1 to 0, so three payments of 30 end
    // the training and leave 10 of the 100 diamonds.
    for (const int remainingDays : {2, 1, 0}) {
        EXPECT_EQ(train.SpeedUpSpecialTrainCD(), "");
        EXPECT_EQ(TimeUtils::GetDays(golfer.Role().today, train.GetSpecialTrainData(1)->EndTime), remainingDays);
    }
    EXPECT_EQ(golfer.Account().Diamond(), 10);
    EXPECT_EQ(train.GetSpecialTrainState(1), UserSkillState::COMPLETE);
    const int before = Exp(8);
    const auto result =
        train.DoubleSpecialTrainExp(ConfTable<ConfSpecialTrain>().GetByID(1), GameLogic::Ability().GetAbility(8), 5);
    // Only the extra share is added here, 30 * 5 = 150, while the result reports the doubled total
    // of 300.
    EXPECT_EQ(Exp(8), before + 150);
    EXPECT_EQ(result->TotalExp, 300);
    // The extra experience must already be on disk without a further step.
    golfer.Reload();
    EXPECT_EQ(Exp(8), before + 150);
}
