// A sample draft, played by the simulation, for previews of the screens.
#include "career/competitions/screens/PreviewSeasons.h"
#include "career/flow/DraftRankData.h"
#include "career/pro/screens/ProScreens.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/DraftManager.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "ui/common/ScreenPreviews.h"

namespace {
// Data is the type of properties that a screen takes, so both previews share one way of playing
// the draft.
template <class Data>
ScreenPropertiesPtr PlayDraft() {
    // The season is played first, so that the draft has golfers with results to work on.
    ScreenPreviews::PlaySeason(ConfMatchEnum::Tier_B);
    FastLink::RoleMiniData().name = "WWWWWWWWWWWWWWWW";
    std::vector<PlayerData> ranks;
    std::shared_ptr<MatchSchedule> tournament;
    // Draft fills ranks and tournament and returns the number promoted; DraftResult needs all
    // three, so it is built afterwards.
    const int promotedCount =
        GameLogic::DraftManager::Instance().Draft(ConfMatchEnum::Tier_B, 0, 80, 10, ranks, tournament);
    return std::make_shared<Data>(
        DraftResult(ConfEventEnum::Draft, ConfMatchEnum::Tier_B, ranks, promotedCount, tournament));
}
}  // namespace

void RegisterDraftScreenPreviews() {
    // The function is handed over, not called, so registering plays no draft.
    ScreenPreviews::Add("NormalDraftRankStartUI", PlayDraft<VONormalDraftRankStartData>);
    ScreenPreviews::Add("NormalDraftRankUI", PlayDraft<VONormalDraftRankData>);
}
