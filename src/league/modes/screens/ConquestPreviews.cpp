/*
 * Registers named previews of the conquest screens, filled with invented data instead of a played
 * match. Map and list previews keep a vector of course progress, and when one is opened
 * FillCourses turns it into cached records before the screen reads them. These previews share the
 * one cache behind LG::Data() and replace its content. The end previews put their data into a
 * result message instead and do not touch the cache, nor does the speed-up preview.
 */
#include <proto/proto_conquest_course.pb.h>

#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfigManger.h"
#include "league/LG.h"
#include "league/modes/screens/LGConquestCourseMatchMapHoleUI.h"
#include "league/modes/screens/LGConquestSpeedUpConfirmUI.h"
#include "league/modes/screens/LGModeScreens.h"
#include "league/screens/GameResults.h"
#include "ui/common/ScreenPreviews.h"

namespace {
// Spaces the ids of the hole records in FillCourses, so that courses with up to 18 passed holes
// get separate ids.
constexpr int kHoles = 18;

// With the defaults no waiting time is left, because a finished journey makes the remaining share
// 0.
struct CourseProgress {
    int passedHoles = 0;
    double travelled = 1;  // how much of the journey to the next hole is done, 0 to 1
    bool isRewardClaimed = false;
};

// Gives the first courses the progress in `courses`; the others were never started.
void FillCourses(const std::vector<CourseProgress>& courses) {
    const std::int64_t now = LG::Time().ServerTimeEx();
    proto::DeleteListData old;
    // Clears first, so that a preview with fewer courses doesn't show records from the one opened
    // before it.
    LG::Data().ClearAllCacheData();
    proto::UpdateListData lists;
    for (int i = 0; i < static_cast<int>(courses.size()); ++i) {
        const CourseProgress& progress = courses[i];
        auto& course = *lists.add_conquestcourse();
        course.set_id(i + 1);
        course.set_courseid(i + 1);
        course.set_hole(progress.passedHoles);
        course.set_rewardtime(progress.isRewardClaimed ? now : 0);
        // The wait comes from the row of the last passed hole. If there is no such row, the
        // remaining time becomes 0.
        const auto* const lastHole = ConfTable<ConfPvpConquestCourseMap>().GetByIDS({i + 1, progress.passedHoles, 0});
        // With a CdTime of 600 and 0.4 travelled, 0.6 * 1000 * 600 leaves 360,000 milliseconds.
        const auto remainingMilliseconds =
            static_cast<std::int64_t>((1 - progress.travelled) * 1000 * (lastHole ? lastHole->CdTime : 0));
        course.set_turboendtime(now + remainingMilliseconds);
        course.set_originturboendtime(now + remainingMilliseconds);
        for (int hole = 1; hole <= progress.passedHoles; ++hole) {
            auto& map = *lists.add_conquestcoursemap();
            // Hole 4 of the second course gets 1 * 18 + 4 = 22; the first course uses 1 to 18.
            map.set_id(i * kHoles + hole);
            map.set_courseid(i + 1);
            map.set_hole(hole);
            map.set_matchcount(1);
            // Varies the scores: holes 1, 2 and 3 get 4, 5 and 3 strokes, then the pattern
            // repeats.
            map.set_strokes(3 + hole % 3);
        }
    }
    auto& turbo = *lists.add_goods();
    turbo.set_id(1);
    turbo.set_gid(static_cast<int>(ConfPvpGoodsEnum::CONQUEST_TURBO_CARD));
    turbo.set_count(3);
    LG::Data().DoRefreshUpdateListData(lists);
}

void AddMapPreview(const char* name, int courseId, std::vector<CourseProgress> courses) {
    // The callback owns a copy of the progress, because it runs after this function has returned.
    ScreenPreviews::Add(name, [courseId, courses] {
        FillCourses(courses);
        return std::make_shared<LGConquestCourseMatchMapHoleUIProperties>(courseId);
    });
}

void AddEndPreview(const char* name, bool isPass, int strokes) {
    ScreenPreviews::Add(name, [isPass, strokes] {
        auto push = std::make_shared<proto::NotifyConquestCourseEnd>();
        push->set_courseid(1);
        push->set_hole(1);
        push->set_stroke(strokes);
        push->set_par(4);
        push->set_ispass(isPass);
        // The loop condition includes isPass, so a lost hole gets no rewards at all.
        for (int i = 0; isPass && i < 2; ++i) {
            auto& item = *push->add_rewards();
            item.set_type(i + 1);
            item.set_id(i == 0 ? 1 : 303001);
            item.set_count(i == 0 ? 80 : 6);
        }
        return std::make_shared<LGConquestCourseMatchEndUIProperties>(std::move(push));
    });
}
}  // namespace

void RegisterLGConquestScreenPreviews() {
    AddMapPreview("LGConquestCourseMatchMapHoleUI", 1, {{.passedHoles = 6, .travelled = 0.4}});
    AddMapPreview("LGConquestCourseMatchMapHoleUI:new", 1, {});
    // Opens the second course with no wait left after its fourth hole.
    AddMapPreview("LGConquestCourseMatchMapHoleUI:parked", 2,
                  {{.passedHoles = 18, .isRewardClaimed = true}, {.passedHoles = 4}});
    AddMapPreview("LGConquestCourseMatchMapHoleUI:all", 3,
                  {{.passedHoles = 18, .isRewardClaimed = true},
                   {.passedHoles = 18, .isRewardClaimed = true},
                   {.passedHoles = 18, .isRewardClaimed = true}});
    const auto addListPreview = [](const char* name, std::vector<CourseProgress> courses) {
        // The return type is spelled out so that nullptr converts to the pointer type of screen
        // properties.
        ScreenPreviews::Add(name, [courses]() -> ScreenPropertiesPtr {
            FillCourses(courses);
            return nullptr;
        });
    };
    addListPreview("LGConquestCourseMatchMapListUI", {{.passedHoles = 18}, {.passedHoles = 5, .travelled = 0.6}});
    addListPreview("LGConquestCourseMatchMapListUI:new", {});
    addListPreview("LGConquestCourseMatchMapListUI:all", {{.passedHoles = 18, .isRewardClaimed = true},
                                                          {.passedHoles = 18, .isRewardClaimed = true},
                                                          {.passedHoles = 18, .isRewardClaimed = true}});
    ScreenPreviews::Add("LGConquestSpeedUpConfirmUI",
                        [] { return std::make_shared<LGConquestSpeedUpConfirmUIProperties>(); });
    AddEndPreview("LGConquestCourseMatchEndUI", true, 3);
    AddEndPreview("LGConquestCourseMatchEndUI:lost", false, 9);
}
