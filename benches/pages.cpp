// The pages behind the tabs, beside the bare work that they stand for, and after a long career beside a short one.
#include <sstream>

#include "Ratio.h"
#include "app/Game.h"
#include "app/Play.h"
#include "career/competitions/screens/SeasonRankUI.h"
#include "career/competitions/screens/WorldRankUI.h"
#include "career/console/Console.h"
#include "career/flow/Queries.h"
#include "career/lobby/screens/DataUI.h"
#include "career/lobby/screens/UserRecordUI.h"
#include "career/lobby/screens/UserUI.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Layout.h"
#include "engine/drive/Drive.h"
#include "engine/scene/Scene.h"
#include "engine/sdl/Platform.h"
#include "engine/template/Templates.h"
#include "ui/framework/UIController.h"

namespace {
UIController& Screens() { return UIController::Instance(); }

// The data is a function rather than a finished object, so that each opening pays for building its
// properties from the record as it stands then. Pages that are opened without properties return
// null.
struct Page {
    const char* screen;
    ScreenPropertiesPtr (*data)();
};
const Page kProfile{"UserUI", []() -> ScreenPropertiesPtr { return std::make_shared<VOUserUIData>(); }};
const Page kSeason{"DataUI", []() -> ScreenPropertiesPtr { return std::make_shared<VODataUIData>(); }};
const Page kRecord{"UserRecordUI", []() -> ScreenPropertiesPtr { return nullptr; }};
const Page kStandings{
    "SeasonRankUI", []() -> ScreenPropertiesPtr { return std::make_shared<VOSeasonRankData>(VODataUIData().Match()); }};
const Page kShop{"ShopUI", []() -> ScreenPropertiesPtr { return nullptr; }};
const Page kWorld{"WorldRankUI", []() -> ScreenPropertiesPtr { return UIDataManager::GetWorldRankData(); }};

// Hides the page first, so that a repeated call opens it again instead of finding it on the
// screen. The layout belongs to the measured work.
void Open(const Page& page) {
    Screens().HidePanel(page.screen);
    Screens().ShowPanel(page.screen, page.data());
    Canvas::LayOut();
}

// Compares opening the page, with its data, to making and laying out the same template with
// nothing filled in. The page may take three times as long, which bounds the cost of its data and
// logic however large its template is.
bool BesideItsTemplate(const char* name, const Page& page) {
    const auto layOut = [&] {
        Node* const bare = Templates::Make(page.screen, Canvas::Main().Content()->GetNode());
        Layout::Now(bare);
        Canvas::LayOut();
        bare->Destroy();
        Scene::RunFrame(0);
    };
    const bool good = Compare(
        name, [&] { Open(page); }, "laying out its bare template", layOut, 3);
    // The last measured call of Open leaves the page on the screen, where it would be laid out
    // along with the next page's template.
    Screens().HidePanel(page.screen);
    return good;
}

// The same page in turn with all that a record holds and with the last three years of it.
template <class Record, class Trim>
bool BesideAShortCareer(const char* name, const Page& page, Record& record, const Trim& trim) {
    // The trimmed copy is made once, outside the measured calls. The caller's record is a
    // reference into the golfer's live data, so swapping the copy in makes the page read the short
    // career.
    Record recent = record;
    for (auto& entry : recent) trim(entry.value);
    const auto openShort = [&] {
        std::swap(record, recent);
        Open(page);
        // Swaps back at once, because the other measurement and later checks need the full record.
        std::swap(record, recent);
    };
    return Compare(
        name, [&] { Open(page); }, "after 3 years", openShort, 1.3);
}

void Play(const std::string& orders) {
    std::istringstream lines(orders);
    // The orders are separated by line breaks, and the console's answers are dropped.
    Console([](const std::string&) {}).Run(lines, "career");
}
}  // namespace

int main() {
    Log::Quiet(true);
    const Setup setup({}, true);
    Clock::Drive();
    Platform::StartHeadless();
    Canvas::SetWindow(720, 1280);
    Game::Start();
    Game::Begin();
    Files::SetSync(false);
    Drive drive(GamePorts(false));
    for (const char* step : {"seed 7", "wait LoadingUI.enterButton 20"}) drive.Do(step);
    // The career is played through the console while the loading screen waits for its button. Only
    // then is the button pressed, so the role exists when the selection screen opens.
    Play("role Ann BALANCED GB 300074\nyears 3\nnext\nclock +1d\nnext 20");
    for (const char* step : {"press LoadingUI.enterButton", "wait SelectRoleUI", "run 1", "press SelectRoleUI.enterBtn",
                             "wait MainUI", "run 2"}) {
        drive.Do(step);
    }
    bool good = BesideItsTemplate("opening the profile", kProfile);
    good &= BesideItsTemplate("opening the season page", kSeason);
    good &= BesideItsTemplate("opening the record", kRecord);
    good &= BesideItsTemplate("opening the standings", kStandings);
    good &= BesideItsTemplate("opening the shop", kShop);

    // With the three years from above this makes 32. The template comparisons come before it and
    // so see the short career.
    Play("years 29");
    RoleData& golfer = FastLink::RoleData();
    // Three years are 156 weeks: in week 1700, the points of weeks before 1544 go and week 1544
    // itself stays.
    const int week = golfer.worldPointData.week - 3 * 52;
    // Removes from the front until three entries are left, so 32 years lose the first 29. This
    // relies on the entries being ordered from old to new, as does the trimming of points below.
    const auto record = [](auto& years) {  // of each competition, so that both fill the screen with rows
        while (years.size() > 3) years.Remove(years.At(0).key);
    };
    const auto points = [&](auto& weeks) {
        while (!weeks.empty() && weeks.At(0).key < week) weeks.Remove(weeks.At(0).key);
    };
    good &= BesideAShortCareer("opening the record of 32 years", kRecord, golfer.careerData.matchLogs, record);
    good &=
        BesideAShortCareer("opening the world ranking after 32 years", kWorld, golfer.worldPointData.pointDic, points);
    return good ? 0 : 1;
}
