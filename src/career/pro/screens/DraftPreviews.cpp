// A sample draft, played by the simulation, for previews of the screens.
#include "career/competitions/screens/PreviewSeasons.h"
#include "career/flow/DraftRankData.h"
#include "career/pro/screens/ProScreens.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/DraftManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "ui/common/ScreenPreviews.h"

namespace {
template <class Data>
ScreenPropertiesPtr PlayedDraft() {
    ScreenPreviews::PlaySeason(ConfMatchEnum::Tier_B);
    FastLink::RoleMiniData().name = "WWWWWWWWWWWWWWWW";
    std::vector<PlayerData> ranks;
    std::shared_ptr<MatchSchedule> event;
    const int count = GameLogic::DraftManager::Instance().Draft(ConfMatchEnum::Tier_B, 0, 80, 10, ranks, event);
    return std::make_shared<Data>(DraftResult(ConfEventEnum::Draft, ConfMatchEnum::Tier_B, ranks, count, event));
}
}  // namespace

void RegisterDraftScreenPreviews() {
    ScreenPreviews::Add("NormalDraftRankStartUI", PlayedDraft<VONormalDraftRankStartData>);
    ScreenPreviews::Add("NormalDraftRankUI", PlayedDraft<VONormalDraftRankData>);
}
