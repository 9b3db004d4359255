#include "career/college/screens/SeasonEnd.h"

#include <algorithm>

#include "career/flow/CareerQueries.h"
#include "career/flow/CollegeRanks.h"
#include "core/MissingData.h"
#include "data/conf/ConfCalendarEnums.h"
#include "engine/base/Log.h"
#include "ui/framework/UIController.h"

namespace {
std::shared_ptr<MatchBase> GetCollegeSeason(int stage) {
    const auto season = UIDataManager::GetMatch(ConfMatchEnum::CGL, stage);
    if (!season) throw MissingDataError("no college season of stage " + std::to_string(stage));
    return season;
}

struct Page {
    const char* screen;
    ScreenPropertiesPtr (*makeData)();
};
const Page kPages[] = {
    {"CGLMatchEndTeamRankUI",
     []() -> ScreenPropertiesPtr {
         return std::make_shared<VOCGLMatchEndTeamRankData>(*GetCollegeSeason(1), *GetCollegeSeason(2));
     }},
    {"CGLPromotionUI",
     []() -> ScreenPropertiesPtr { return std::make_shared<VOCGLPromotionData>(*GetCollegeSeason(2)); }}};

}  // namespace

// Creates the data of the next page before it hides this one. A page whose data cannot be created is skipped; otherwise
// the player would be left without a screen.
bool SeasonEnd::ShowNextPage(const std::string& currentScreen) {
    const Page* const currentPage = std::ranges::find(kPages, currentScreen, &Page::screen);
    for (const Page* nextPage = currentPage == std::end(kPages) ? kPages : currentPage + 1;
         nextPage != std::end(kPages); ++nextPage) {
        ScreenPropertiesPtr data;
        if (!RunAndLogErrors(nextPage->screen, [&] { data = nextPage->makeData(); })) continue;
        UIController::Instance().HidePanel(currentScreen);
        UIController::Instance().ShowPanel(nextPage->screen, data);
        return true;
    }
    return false;
}
