// The end of the professional year in each tier: golfer of the year, hall of fame and promotion. A player who hurries
// through the screens must get the same career as one who watches them.
#include "career/competitions/screens/BattlePlayersDataUI.h"
#include "career/flow/screens/HOFUI.h"
#include "career/flow/screens/HonorGetUI.h"
#include "career/flow/screens/LeaguePromoteRegUI.h"
#include "career/flow/screens/ProSeasonMvpUI.h"
#include "career/lobby/screens/RecoverUI.h"
#include "career/pro/screens/BonusPoolUI.h"
#include "career/pro/screens/MatchEndResultUI.h"
#include "career/pro/screens/NormalChampionUI.h"
#include "career/pro/screens/NormalDraftRankStartUI.h"
#include "career/pro/screens/NormalDraftRankUI.h"
#include "whole_game/PlayedSeason.h"

namespace {
struct Tier {
    ConfMatchEnum match;
    std::vector<std::string> moments;
};
const Tier kTiers[] = {{ConfMatchEnum::Tier_B, {"08/05 golfer of the year", "08/27 field", "08/27 promotion"}},
                       {ConfMatchEnum::Tier_A, {"08/20 golfer of the year", "08/26 field", "08/26 promotion"}},
                       {ConfMatchEnum::Tier_S, {"08/20 golfer of the year", "08/25 hall of fame"}}};

template <int kTier>
class August final : public PlayedSeason {
public:
    explicit August(bool patient)
        : PlayedSeason(patient, {.seed = "seed 3",
                                 .pictures = "august",
                                 .days = 0,
                                 .steps = {"tell \"role Ann BALANCED; years 3; grant 1:2:5000\"", "clock +7200"}}) {}

    void Play() {
        FastLink::GameData().starterGuideStep = GameData::kFinishedGuideStep;  // skips the introduction
        FastLink::RoleMiniData().matchId = kTiers[kTier].match;
        const int year = FastLink::RoleData().today.Year() + 1;
        while (FastLink::RoleData().today < Date(year, 7, 28)) {
            drive_.Do("clock +7200");
            drive_.Do("tell \"next 1\"");
        }
        // Signs the golfer up for promotion, whatever their place in the season.
        FastLink::RoleData().draftSignUp = static_cast<int>(kTiers[kTier].match);
        while (FastLink::RoleData().today < Date(year, 8, 28)) {
            drive_.Do("clock +7200");
            Next();
        }
        EXPECT_EQ(moments_, kTiers[kTier].moments);
        EXPECT_THAT(log_.Take(), testing::IsEmpty());
    }

private:
    void Note(const char* moment) {
        moments_.push_back(FastLink::RoleData().today.ToString().substr(5) + " " + moment);
    }

    bool HandleResultPage() override {
        const auto note = [this](const char* moment, const auto& leave) {
            return [=, this] { Note(moment), leave(); };
        };
        return PlayedSeason::HandleResultPage() ||
               HandlePage<ProSeasonMvpUI>("",
                                          note("golfer of the year", [this] { WatchCeremony<ProSeasonMvpUI>(13); })) ||
               HandlePage<HOFUI>("", note("hall of fame", [this] { WatchCeremony<HOFUI>(5); })) ||
               HandlePage<NormalDraftRankStartUI>("", note("field", [this] { Field(); })) ||
               HandlePage<NormalDraftRankUI>("", note("promotion", [this] { Page<NormalDraftRankUI>(); })) ||
               HandlePage<BattlePlayersDataUI>("", [this] { Page<BattlePlayersDataUI>(); }) ||
               HandlePage<NormalChampionUI>("", [this] { Page<NormalChampionUI>(); }) ||
               HandlePage<BonusPoolUI>("", [this] { Page<BonusPoolUI>(); }) ||
               HandlePage<MatchEndResultUI>("", [this] { Page<MatchEndResultUI>(); });
    }
    bool HandlePrompt() override {
        return HandlePage<RecoverUI>("", [this] { Press("RecoverUI.diamondBtn"); }) ||
               HandlePage<HonorGetUI>("", [this] { Press("HonorGetUI.closeBtn"); }) ||
               HandlePage<LeaguePromoteRegUI>("", [this] { SignUp(); }) || PlayedSeason::HandlePrompt();
    }

    void Field() {
        EXPECT_TRUE(Shown<NormalDraftRankStartUI>()->osa->listData().front()->IsMine);
        Page<NormalDraftRankStartUI>();
    }
    void SignUp() {
        Press(std::string("LeaguePromoteRegUI.") +
              (Shown<LeaguePromoteRegUI>()->regBtn->GetNode()->Active() ? "regBtn" : "confirmBtn"));
        while (Shown<LeaguePromoteRegUI>()) Frame();
    }

    std::vector<std::string> moments_;  // each with its date
};

TEST(ProSeasonEnd, HurryingChangesNothingOnCopperPinTour) { ExpectTheSameCareer<August<0>>(); }
TEST(ProSeasonEnd, HurryingChangesNothingOnSilverPinTour) { ExpectTheSameCareer<August<1>>(); }
TEST(ProSeasonEnd, HurryingChangesNothingOnGoldenPinTour) { ExpectTheSameCareer<August<2>>(); }
}  // namespace
