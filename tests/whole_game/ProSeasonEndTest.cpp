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
#include "data/conf/ConfCalendarEnums.h"
#include "whole_game/PlayedSeason.h"

namespace {
struct Tier {
    ConfMatchEnum competition;
    // Each entry is month, day and moment, in the order in which the screens must appear.
    std::vector<std::string> expectedMoments;
};
// The template argument of ProYearEnd is the index into this table, so the order of the rows
// matters: 0 is Tier_B, 1 is Tier_A and 2 is Tier_S.
const Tier kTiers[] = {{ConfMatchEnum::Tier_B, {"08/05 golfer of the year", "08/27 field", "08/27 promotion"}},
                       {ConfMatchEnum::Tier_A, {"08/20 golfer of the year", "08/26 field", "08/26 promotion"}},
                       {ConfMatchEnum::Tier_S, {"08/20 golfer of the year", "08/25 hall of fame"}}};

// The tier is a template argument because ExpectSameCareerWithQuickPresses is given nothing but a
// type. Play drives the year, the page handlers note the date of each moment in moments_, and Play
// compares that list with the tier's row at the end.
template <int kTier>
class ProYearEnd final : public PlayedSeason {
public:
    explicit ProYearEnd(bool isPatient)
        : PlayedSeason(isPatient,
                       {.seedCommand = "seed 3",
                        .picturePrefix = "august",
                        .daysPerEvent = 0,
                        .setUpSteps = {"tell \"role Ann BALANCED; years 3; grant 1:2:5000\"", "clock +7200"}}) {}

    void Play() {
        FastLink::GameData().starterGuideStep = GameData::kFinishedGuideStep;  // skips the introduction
        FastLink::RoleMiniData().matchId = kTiers[kTier].competition;
        // The year is read once, before the loops move today. A career that stands in 2030 here is
        // played until 28 August 2031.
        const int year = FastLink::RoleData().today.Year() + 1;
        // Commands alone carry the career to the end of July. From there PlayCareerStep goes
        // through the screens, early enough for the first expected moment on 5 August.
        while (FastLink::RoleData().today < Date(year, 7, 28)) {
            drive_.Do("clock +7200");
            drive_.Do("tell \"next 1\"");
        }
        // Signs the golfer up for promotion, whatever their place in the season.
        FastLink::RoleData().draftSignUp = static_cast<int>(kTiers[kTier].competition);
        // The end date lies just after the latest expected moment, the promotion on 27 August.
        while (FastLink::RoleData().today < Date(year, 8, 28)) {
            drive_.Do("clock +7200");
            PlayCareerStep();
        }
        // The lists must agree in order and length, so a ceremony that is missing, repeated or a
        // day late fails the test.
        EXPECT_EQ(moments_, kTiers[kTier].expectedMoments);
        EXPECT_THAT(log_.TakeLines(), testing::IsEmpty());
    }

private:
    void RecordMoment(const char* moment) {
        // Dropping five characters removes the year and its separator: "2031/08/05" becomes
        // "08/05".
        moments_.push_back(FastLink::RoleData().today.ToString().substr(5) + " " + moment);
    }

    bool HandleResultPage() override {
        // The inner lambda copies moment and handle, because handle refers to a temporary that is
        // gone by the time the page handler runs. The moment is recorded first, so it carries the
        // date on which the page appeared.
        const auto recordThen = [this](const char* moment, const auto& handle) {
            return [=, this] { RecordMoment(moment), handle(); };
        };
        // The chain stops at the first handler that returns true, and the pages of PlayedSeason
        // are tried before these.
        return PlayedSeason::HandleResultPage() ||
               HandlePage<ProSeasonMvpUI>(
                   "", recordThen("golfer of the year", [this] { WatchCeremony<ProSeasonMvpUI>(13); })) ||
               HandlePage<HOFUI>("", recordThen("hall of fame", [this] { WatchCeremony<HOFUI>(5); })) ||
               HandlePage<NormalDraftRankStartUI>("", recordThen("field", [this] { CheckPromotionEntrants(); })) ||
               HandlePage<NormalDraftRankUI>("", recordThen("promotion", [this] { ViewPage<NormalDraftRankUI>(); })) ||
               HandlePage<BattlePlayersDataUI>("", [this] { ViewPage<BattlePlayersDataUI>(); }) ||
               HandlePage<NormalChampionUI>("", [this] { ViewPage<NormalChampionUI>(); }) ||
               HandlePage<BonusPoolUI>("", [this] { ViewPage<BonusPoolUI>(); }) ||
               HandlePage<MatchEndResultUI>("", [this] { ViewPage<MatchEndResultUI>(); });
    }
    // Here the order is the reverse of the result pages: these prompts are tried first and those
    // of PlayedSeason last.
    bool HandlePrompt() override {
        return HandlePage<RecoverUI>("", [this] { PressWhenReady("RecoverUI.diamondBtn"); }) ||
               HandlePage<HonorGetUI>("", [this] { PressWhenReady("HonorGetUI.closeBtn"); }) ||
               HandlePage<LeaguePromoteRegUI>("", [this] { SignUpForPromotion(); }) || PlayedSeason::HandlePrompt();
    }

    void CheckPromotionEntrants() {
        // The golfer's own row must head the list, which must not be empty. The check comes before
        // ViewPage, while the page is still there to be read.
        EXPECT_TRUE(FindVisible<NormalDraftRankStartUI>()->osa->listData().front()->IsMine);
        ViewPage<NormalDraftRankStartUI>();
    }
    void SignUpForPromotion() {
        // The prompt offers either button, and regBtn is pressed if its node is active. The loop
        // after it runs frames until the prompt has gone, so the next step doesn't meet it again.
        PressWhenReady(std::string("LeaguePromoteRegUI.") +
                       (FindVisible<LeaguePromoteRegUI>()->regBtn->GetNode()->IsActive() ? "regBtn" : "confirmBtn"));
        while (FindVisible<LeaguePromoteRegUI>()) RunFrame();
    }

    std::vector<std::string> moments_;  // each with its date
};

// Each tier has its own test, so a failure names the tour it belongs to.
TEST(ProSeasonEnd, QuickPressesDoNotChangeCareerOnCopperPinTour) { ExpectSameCareerWithQuickPresses<ProYearEnd<0>>(); }
TEST(ProSeasonEnd, QuickPressesDoNotChangeCareerOnSilverPinTour) { ExpectSameCareerWithQuickPresses<ProYearEnd<1>>(); }
TEST(ProSeasonEnd, QuickPressesDoNotChangeCareerOnGoldenPinTour) { ExpectSameCareerWithQuickPresses<ProYearEnd<2>>(); }
}  // namespace
