// A sample draft for pictures of the screens, played by the simulation.
#include "career/competitions/screens/PlayedSamples.h"
#include "career/flow/DraftRankData.h"
#include "career/pro/screens/ProScreens.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/DraftManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "ui/common/Samples.h"

namespace {
// Instantiated once for each screen; only the type of the properties differs, not the steps of the
// draft.
template <class Data>
ScreenPropertiesPtr PlayedDraft() {
    // Plays the season that the draft builds on, so it has to come first.
    Samples::Over(ConfMatchEnum::Tier_B);
    FastLink::RoleMiniData().name = "WWWWWWWWWWWWWWWW";
    std::vector<PlayerData> ranks;
    std::shared_ptr<MatchSchedule> event;
    // ranks and event are filled by this call, so they are only meaningful from here on.
    const int count = GameLogic::DraftManager::Instance().Draft(ConfMatchEnum::Tier_B, 0, 80, 10, ranks, event);
    return std::make_shared<Data>(DraftResult(ConfEventEnum::Draft, ConfMatchEnum::Tier_B, ranks, count, event));
}
}  // namespace

void RegisterDraftSamples() {
    Samples::Add("NormalDraftRankStartUI", PlayedDraft<VONormalDraftRankStartData>);
    Samples::Add("NormalDraftRankUI", PlayedDraft<VONormalDraftRankData>);
}
