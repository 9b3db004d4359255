// Tours and the celebrity cup.
#include "Frames.h"
#include "HeadlessGame.h"
#include "OpenScreens.h"
#include "career/flow/TourData.h"
#include "career/tours/screens/TourDetailUI.h"
#include "core/TimeUtils.h"
#include "facade/Belongings.h"
#include "facade/SideCompetitions.h"
#include "ui/common/ScreenPreviews.h"

namespace {
// A tour that the player can enter now, and its index in the list.
std::pair<std::shared_ptr<MatchSchedule>, int> FindOpenTour() {
    // If no tour is open, this stays a null pointer with index 0.
    std::pair<std::shared_ptr<MatchSchedule>, int> open;
    // The callback writes to a local variable, so GetSchedules has to run it before it returns.
    GameLogic::IndividualTour().GetSchedules([&](const auto& events) {
        for (int i = 0; i < static_cast<int>(events.size()); ++i) {
            const auto& event = events[static_cast<std::size_t>(i)];
            event->battleDatas.clear();
            event->playoffBattleData = std::make_shared<BattleData>();
            // The loop goes on after a match, so every event is reset and the last open one wins.
            if (GetTourState(*event, Date(TimeUtils::ServerNow())) == TourState::CanSignUp) open = {event, i};
        }
    });
    return open;
}

std::shared_ptr<TourDetailUIProperties> EnterTour() {
    const auto [event, index] = FindOpenTour();
    GameLogic::Item().AddGood(300001, 1, false);
    GameLogic::IndividualTour().StartSchedule(index);
    return std::make_shared<TourDetailUIProperties>(event, index);
}

// ── the cup ──

// Eighteen holes come one after another, 0.4 seconds each.
bool CheckFrameTimeOfHoleReveal() {
    return CheckMedianRatio("a frame of the hole-by-hole reveal", "the same screen at its end", 1.1, 5, [] {
        Screens().ShowPanel("CrossStarHolesGradeUI", ScreenPreviews::MakeProperties("CrossStarHolesGradeUI"));
        Frames::MeasureFrames(30);  // loads the screen's pictures
        const double revealing = Frames::MeanSeconds(300);
        // The reveal takes 18 x 0.4 = 7.2 seconds. These unmeasured frames add 300 / 60 = 5
        // seconds to the 330 frames before them, so that the second mean falls after the last
        // hole.
        for (int frame = 0; frame < 300; ++frame) Scene::RunFrame(1 / 60.0);
        const double atEnd = Frames::MeanSeconds(300);
        Screens().HidePanel("CrossStarHolesGradeUI");
        return Times{revealing, atEnd};
    });
}
}  // namespace

int main() {
    HeadlessGame game;
    // Entered once, before the check, so that each opening gets the same properties and signing up
    // is not timed.
    const auto entered = EnterTour();
    bool good = CheckScreenReopeningTime(
        {
            {"TourUI", [] { return nullptr; }},
            {"TourDetailUI", [&] { return entered; }},
        },
        1.8);

    Frames::InstallPainter();
    for (const char* preview : {"CrossStarUI", "CrossStarSpiderUI:1"}) {
        // "CrossStarSpiderUI:1" gives "CrossStarSpiderUI". Without a colon, find returns npos and
        // substr keeps the whole name.
        const std::string name = preview, screen = name.substr(0, name.find(':'));
        // Called for its effects: the result is dropped, and the screen opens with null
        // properties.
        ScreenPreviews::MakeProperties(name);
        good &= CheckScreenReopeningTime({{screen.c_str(), [] { return nullptr; }}}, 2);
    }
    // The operator &= runs its right side even if good is already false, so one failure does not
    // skip later checks.
    good &= CheckFrameTimeOfHoleReveal();
    return good ? 0 : 1;
}
