// Every award can be won: careers that anybody can play meet all conditions.
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "../sim/Career.h"
#include "career/console/AutoPlayer.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfItemEnums.h"
#include "facade/Belongings.h"
#include "facade/Goals.h"
#include "facade/SideCompetitions.h"

namespace {
// Whether an award goes by the largest value of all careers, not by their sum.
bool IsRecord(ConfAchvTriggerEnum trigger) {
    using enum ConfAchvTriggerEnum;
    constexpr ConfAchvTriggerEnum kRecords[] = {KICKOFF_YARDS, SEASON_BIRD,      SEASON_EAGLE,  SEASON_DOUBLE_EAGLE,
                                                B_MATCH_POINT, A_MATCH_POINT,    S_MATCH_POINT, CGL_TEAM_POINT,
                                                ABILITY_LEVEL, ALL_ABILITY_LEVEL};
    return std::ranges::find(kRecords, trigger) != std::end(kRecords);
}

// A new golfer enters a tour and the celebrity cup every day, until they win a cup.
void PlayUntilCupWin(Career& career) {
    career.NewRole();
    const auto hasWon = [] { return GameLogic::Achv().GetAchvSaveValue(ConfAchvTriggerEnum::CELEBRITY_CHAMPION) > 0; };
    for (int day = 0; day < 400 && !hasWon(); ++day) {
        GameLogic::Item().AddGood(static_cast<int>(ConfGoodsEnum::TOUR_TICKETS), 1, false);
        GameLogic::IndividualTour().GetSchedules([](auto&) {});
        GameLogic::IndividualTour().StartSchedule(0);
        auto& cup = GameLogic::Celebrity();
        cup.InitMatch([] {});
        if (const auto guests = cup.GetPlayerDataList(); !guests.empty()) cup.SelectTeammate(guests[0].playerId);
        while (cup.Next()) {
        }
        cup.Settle();
        Clock::Advance(86'400);
    }
}

// `permanentTier`: a tier that the golfer never leaves, because the sign-up for its draft is always withdrawn.
void PlayCareer(Career& career, int lastAge, ConfMatchEnum permanentTier = {}) {
    // More than 30 earlier careers make no difference.
    career.Account().rebirthCount = std::min<int>(career.Account().rebirthCount, 30);
    career.NewRole();
    AutoPlayer player(PlayerKind::keen);
    for (double cooldownSeconds = 0;
         player.Next(cooldownSeconds) == GameState::COMMON && career.Summary().age <= lastAge;) {
        player.ManageGolfer();
        if (career.Summary().matchId == permanentTier) career.Role().draftSignUp = 0;
        MainThreadQueue::RunFrame();
    }
}

class Awards : public testing::Test {
protected:
    // Records the awards that this career has won, and those that more careers like it would win.
    void RecordAwards(const std::string& career) {
        for (const ConfAchv& award : ConfTable<ConfAchv>().GetList()) {
            const int value = GameLogic::Achv().GetAchvSaveValue(&award), target = std::stoi(award.Condition);
            if (GameLogic::Achv().IsAchvFinish(&award)) {
                met_.emplace(award.Id, career);
            } else if (value > 0 && !IsRecord(award.TriggrId)) {
                met_.emplace(award.Id, fmt::format("{}, and {} more", career, (target - 1) / value));
            }
        }
    }
    bool AreAllAwardsMet() const { return met_.size() == ConfTable<ConfAchv>().GetList().size(); }

    std::map<int, std::string> met_;  // award id and how it was won
};
}  // namespace

TEST_F(Awards, EachAwardCanBeWon) {
#if defined(__SANITIZE_THREAD__) || defined(__SANITIZE_ADDRESS__)
    GTEST_SKIP() << "takes minutes with a sanitizer, and shows nothing new";
#endif
    Career career(3);
    const WithoutSaves withoutSaves;
    PlayCareer(career, 50);
    GameLogic::Role().Recover2Status(ConfConst::STATUS_FOR_DIAMOND, true);  // as the recovery screen does for diamonds
    RecordAwards("a first career");
    PlayUntilCupWin(career);
    RecordAwards("a year beside the career");
    for (int round = 0; round < 24 && !AreAllAwardsMet(); ++round) {  // some awards need luck, too
        career.Account().rebirthCount = 30;
        PlayCareer(career, 50);
        RecordAwards("a career after thirty others");
        for (const auto tour : {ConfMatchEnum::Tier_B, ConfMatchEnum::Tier_A}) PlayCareer(career, 30, tour);
        RecordAwards("a career that stays on a lower tour");
        for (int i = 0; i < 20; ++i) PlayCareer(career, 20);
        RecordAwards("one of many times in college");
    }

    for (const ConfAchv& award : ConfTable<ConfAchv>().GetList()) {
        EXPECT_TRUE(met_.contains(award.Id)) << award.Id << " " << award.Name.Text();
        fmt::print("{} {}: {}\n", award.Id, award.Name.Text(), met_[award.Id]);
    }
}
