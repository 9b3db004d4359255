#include "career/college/screens/SeasonEnd.h"

#include <algorithm>

#include "career/flow/CollegeRanks.h"
#include "career/flow/Queries.h"
#include "core/MissingData.h"
#include "engine/base/Log.h"
#include "ui/framework/UIController.h"

namespace {
std::shared_ptr<MatchBase> College(int stage) {
    const auto season = UIDataManager::GetMatch(ConfMatchEnum::CGL, stage);
    if (!season) throw MissingData("no college season of stage " + std::to_string(stage));
    return season;
}

struct Page {
    const char* screen;
    ScreenPropertiesPtr (*make)();
};
const Page kPages[] = {
    {"CGLMatchEndTeamRankUI",
     []() -> ScreenPropertiesPtr { return std::make_shared<VOCGLMatchEndTeamRankData>(*College(1), *College(2)); }},
    {"CGLPromotionUI", []() -> ScreenPropertiesPtr { return std::make_shared<VOCGLPromotionData>(*College(2)); }}};

}  // namespace

// Creates the data of the next page before it hides this one. A page whose data cannot be created is skipped; otherwise
// the player would be left without a screen.
bool SeasonEnd::ShowNextPage(const std::string& currentScreen) {
    const Page* const shown = std::ranges::find(kPages, currentScreen, &Page::screen);
    for (const Page* next = shown == std::end(kPages) ? kPages : shown + 1; next != std::end(kPages); ++next) {
        ScreenPropertiesPtr data;
        if (!RunAndLogErrors(next->screen, [&] { data = next->make(); })) continue;
        UIController::Instance().HidePanel(currentScreen);
        UIController::Instance().ShowPanel(next->screen, data);
        return true;
    }
    return false;
}
