/*
 * Fills in the result of a conquest hole and, on leaving, swaps it for the course map. The map is
 * shown before this window and the shot screen close, and its widgets are then returned as the
 * goal of the shrinking picture.
 */
#include "league/modes/screens/LGConquestCourseMatchEndUI.h"

#include <proto/proto_conquest_course.pb.h>

#include "data/conf/ConfigManger.h"
#include "engine/canvas/Layout.h"
#include "league/modes/screens/LGConquestCourseMatchMapHoleUI.h"
#include "league/screens/HoleTransitions.h"

void LGConquestCourseMatchEndUI::OnPropertiesSet() {
    HoleEndWindow::OnPropertiesSet();
    const auto& notify = *Properties().Notify;
    const auto* const row = ConfTable<ConfPvpConquestCourseMap>().GetByIDS({notify.courseid(), notify.hole(), 0});
    targetText->text = row ? row->Desc.Text() : std::string();
    rewardHLayout->SetActive(!notify.rewards().empty());
}

void LGConquestCourseMatchEndUI::Leave() {
    // Copies the course id, because the callback closes the window whose properties hold it.
    LeaveHoleScreen([courseId = Properties().Notify->courseid()]() -> ShrinkTarget {
        UIController& screens = UIController::Instance();
        screens.ShowPanel<LGConquestCourseMatchMapHoleUI>(
            std::make_shared<LGConquestCourseMatchMapHoleUIProperties>(courseId, true));
        screens.CloseWindow<LGConquestCourseMatchEndUI>();
        GameScreens::CloseShotScreen();
        const auto* const map = screens.GetPanel<LGConquestCourseMatchMapHoleUI>();
        if (!map) return {};
        // Lays out the new map at once, so that the returned widgets already have their places.
        Layout::RunNow(map->GetNode());
        return {.fitPanel = map->BattleAnimFitPanel(), .target = map->BattleAnimTarget()};
    });
}
