// The steps of the guided match: what the guide says, what the player may do, and what comes next.
#pragma once

#include "engine/base/NamedEnum.h"

NAMED_ENUM(GuideBattleStep, None, WaitingControlPanel, FirstMapDialog, FirstPowerDialog, FirstDragDialog,
           FirstShotReady, FirstShotFlying, WayDialog, GreenPowerDialog, SecondShotReady, SecondShotFlying, GreenDialog,
           ThirdShotReady, ThirdShotFlying, FinalDialog, Finished);

namespace GuideSteps {
using Step = GuideBattleStep;

constexpr bool IsRunning(Step step) { return step != Step::None && step != Step::Finished; }
constexpr bool IsShotReady(Step step) {
    return step == Step::FirstShotReady || step == Step::SecondShotReady || step == Step::ThirdShotReady;
}
// A dialog is followed by the next one or by a stroke, and a stroke by its flight. After the last dialog, the guide is
// finished.
constexpr Step NextStep(Step step) { return static_cast<Step>(static_cast<int>(step) + 1); }

// The first step of a turn that follows `strokes` strokes. Players who reach the green early continue with the putt.
// Those who fall short of it play another approach, without a dialog.
constexpr Step FirstStepOfTurn(int strokes, bool isGreen) {
    if (isGreen) return Step::GreenDialog;
    if (strokes == 0) return Step::FirstMapDialog;
    return strokes == 1 ? Step::WayDialog : Step::SecondShotReady;
}

// The key of the text that the guide says in this step, or null.
constexpr const char* DialogTextKey(Step step) {
    switch (step) {
        case Step::FirstMapDialog: return "cs_lg_fight_guide_map_dialog";
        case Step::FirstPowerDialog: return "cs_lg_fight_guide_first_power_dialog";
        case Step::FirstDragDialog: return "cs_lg_fight_guide_first_drag_dialog";
        case Step::WayDialog: return "cs_lg_fight_guide_way_dialog";
        case Step::GreenPowerDialog: return "cs_lg_fight_guide_green_power_dialog";
        case Step::GreenDialog: return "cs_lg_fight_guide_green_dialog";
        case Step::FinalDialog: return "cs_lg_fight_guide_final_dialog";
        default: return nullptr;
    }
}
}  // namespace GuideSteps
