// Tours and the celebrity cup.
#include "Frames.h"
#include "OpenScreens.h"
#include "PlayedGame.h"
#include "career/flow/TourData.h"
#include "career/tours/screens/TourDetailUI.h"
#include "core/TimeUtils.h"
#include "facade/BesideCareer.h"
#include "ui/common/Samples.h"

namespace {
// A tour that the player can enter now, and its index in the list.
std::pair<std::shared_ptr<MatchSchedule>, int> OpenTour() {
    // If no tour needs registration, the result stays a null pointer with index 0. If several do,
    // the last one wins, because the loop doesn't stop at a match.
    std::pair<std::shared_ptr<MatchSchedule>, int> open;
    GameLogic::IndividualTour().GetSchedules([&](const auto& events) {
        for (int i = 0; i < static_cast<int>(events.size()); ++i) {
            const auto& event = events[static_cast<std::size_t>(i)];
            // Every schedule is emptied of its battles, not just the one returned, and gets a
            // fresh playoff record of its own.
            event->battleDatas.clear();
            event->playoffBattleData = std::make_shared<BattleData>();
            if (GetTourState(*event, Date(TimeUtils::ServerNow())) == TourState::NeedReg) open = {event, i};
        }
    });
    return open;
}

std::shared_ptr<TourDetailUIProperties> EnteredTour() {
    const auto [event, index] = OpenTour();
    GameLogic::Item().AddGood(300001, 1, false);
    GameLogic::IndividualTour().StartSchedule(index);
    return std::make_shared<TourDetailUIProperties>(event, index);
}

// ── the cup ──

// Eighteen holes come one after another, 0.4 seconds each.
bool RevealedHoles() {
    return JudgeRounds("a frame of the hole-by-hole reveal", "the same screen at its end", 1.1, 5, [] {
        Screens().ShowPanel("CrossStarHolesGradeUI", Samples::Make("CrossStarHolesGradeUI"));
        Frames::Several(30);  // reads its pictures
        const double revealed = Frames::Mean(300);
        // The 18 holes need 18 x 0.4 = 7.2 seconds. These 300 unmeasured frames add 5 seconds of
        // scene time, so that the second mean sees the finished screen.
        for (int frame = 0; frame < 300; ++frame) Scene::RunFrame(1 / 60.0);
        const double still = Frames::Mean(300);
        // Hiding the panel lets the next round show it again and begin a new reveal.
        Screens().HidePanel("CrossStarHolesGradeUI");
        return Times{revealed, still};
    });
}
}  // namespace

int main() {
    PlayedGame game;
    const auto entered = EnteredTour();
    bool good = OpeningAgain(
        {
            {"TourUI", [] { return nullptr; }},
            {"TourDetailUI", [&] { return entered; }},
        },
        1.8);

    Frames::Begin();
    for (const char* sample : {"CrossStarUI", "CrossStarSpiderUI:1"}) {
        // "CrossStarSpiderUI:1" names a sample, and its screen is the part before the colon.
        // Without a colon, `find` returns npos and the whole name is kept.
        const std::string name = sample, screen = name.substr(0, name.find(':'));
        Samples::Make(name);
        good &= OpeningAgain({{screen.c_str(), [] { return nullptr; }}}, 2);
    }
    // `&=` doesn't short-circuit, so this measurement runs even if an earlier one failed.
    good &= RevealedHoles();
    return good ? 0 : 1;
}
