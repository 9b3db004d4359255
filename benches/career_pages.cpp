// The pages behind the tabs: opening them again, and opening them after a long career compared with a short one.
#include <sstream>

#include "OpenScreens.h"
#include "app/Play.h"
#include "career/competitions/screens/SeasonRankUI.h"
#include "career/competitions/screens/WorldRankUI.h"
#include "career/console/Console.h"
#include "career/flow/CareerQueries.h"
#include "career/lobby/screens/DataUI.h"
#include "career/lobby/screens/UserRecordUI.h"
#include "career/lobby/screens/UserUI.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/drive/Drive.h"

namespace {
// A page's data comes from a function, so that each opening builds it anew from the career as it
// is at that moment. This matters below, where the records are exchanged between openings.
const Screen kProfile{"UserUI", []() -> ScreenPropertiesPtr { return std::make_shared<VOUserUIData>(); }};
const Screen kSeason{"DataUI", []() -> ScreenPropertiesPtr { return std::make_shared<VODataUIData>(); }};
const Screen kRecord{"UserRecordUI", []() -> ScreenPropertiesPtr { return nullptr; }};
const Screen kStandings{
    "SeasonRankUI", []() -> ScreenPropertiesPtr { return std::make_shared<VOSeasonRankData>(VODataUIData().Match()); }};
const Screen kShop{"ShopUI", []() -> ScreenPropertiesPtr { return nullptr; }};
const Screen kWorld{"WorldRankUI", []() -> ScreenPropertiesPtr { return UIDataManager::GetWorldRankData(); }};

void Open(const Screen& page) {
    // The page may still be open from the call before, so it is hidden first. The layout belongs
    // to the measured work, as it would otherwise be left to a later frame.
    Screens().HidePanel(page.name);
    Screens().ShowPanel(page.name, page.data());
    Canvas::LayOut();
}

// Opens the same page alternately with the whole of `trimYears` and with its last three years.
template <class Record, class Trim>
bool CompareWithShortCareer(const char* name, const Screen& page, Record& record, const Trim& trim) {
    // `record` is a reference into the golfer's data, which the page reads, while `recent` is a
    // separate copy. Trimming the copy therefore leaves the long career as it was.
    Record recent = record;
    for (auto& entry : recent) trim(entry.value);
    // The short record takes the place of the real one just while the page opens. The second swap
    // is essential: without it, the next opening with the long career would show the short one,
    // and the two sides would change roles from call to call.
    const auto openShort = [&] {
        std::swap(record, recent);
        Open(page);
        std::swap(record, recent);
    };
    return CompareTimes(name, [&] { Open(page); }, "after 3 years", openShort, 1.3);
}

void RunCommands(const std::string& commands) {
    // The commands are separated by line breaks, and the console's replies are dropped.
    std::istringstream lines(commands);
    Console([](const std::string&) {}).Run(lines, "career");
}
}  // namespace

int main() {
    Log::SetQuiet(true);
    const GameSetup setup({}, true);
    Clock::Simulate();
    Platform::StartHeadless();
    Canvas::SetWindowSize(720, 1280);
    App::Initialize();
    App::StartGame();
    Files::SetFlushing(false);
    Drive drive(MakeDriveCallbacks(false));
    for (const char* step : {"seed 7", "wait LoadingUI.enterButton 20"}) drive.Do(step);
    // The career is made before the enter button is pressed, so that the role selection that
    // follows has a golfer to enter with.
    RunCommands("role Ann BALANCED GB 300074\nyears 3\nnext\nclock +1d\nnext 20");
    for (const char* step : {"press LoadingUI.enterButton", "wait SelectRoleUI", "run 1", "press SelectRoleUI.enterBtn",
                             "wait MainUI", "run 2"}) {
        drive.Do(step);
    }
    // This has to come before the next commands, since it measures the pages with a young career.
    bool good = CheckScreenReopeningTime({kProfile, kSeason, kRecord, kStandings, kShop}, 2);

    // With the 3 years played above, this makes the 32 years named in the results.
    RunCommands("years 29");
    RoleData& golfer = FastLink::RoleData();
    // Three years are 156 weeks: in week 1664 the limit is 1508, and entries from week 1508 on
    // stay. The week must be read after the years have been played.
    const int oldestWeek = golfer.worldPointData.week - 3 * 52;
    // Three years of each competition, so that the short record fills the screen with rows, too.
    const auto trimYears = [](auto& years) {
        while (years.size() > 3) years.Remove(years.At(0).key);
    };
    // Entries are removed from the front until one is recent enough, which relies on the weeks
    // being in ascending order.
    const auto trimWeeks = [&](auto& weeks) {
        while (!weeks.empty() && weeks.At(0).key < oldestWeek) weeks.Remove(weeks.At(0).key);
    };
    good &= CompareWithShortCareer("opening the record of 32 years", kRecord, golfer.careerData.matchLogs, trimYears);
    good &= CompareWithShortCareer("opening the world ranking after 32 years", kWorld, golfer.worldPointData.pointDic,
                                   trimWeeks);
    return good ? 0 : 1;
}
