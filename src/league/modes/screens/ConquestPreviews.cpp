#include "data/conf/ConfigManger.h"
#include "league/LG.h"
#include "league/modes/screens/LGConquestCourseMatchMapHoleUI.h"
#include "league/modes/screens/LGConquestSpeedUpConfirmUI.h"
#include "league/modes/screens/LGModeScreens.h"
#include "league/screens/HoleEnds.h"
#include "ui/common/ScreenPreviews.h"

namespace {
constexpr int kHoles = 18;

struct CourseProgress {
    int passed = 0;
    double driven = 1;  // how much of the journey to the next hole is done, 0 to 1
    bool claimed = false;
};

// Gives the first courses the progress in `ways`; the others were never started.
void FillCourses(const std::vector<CourseProgress>& ways) {
    const std::int64_t now = LG::Time().ServerTimeEx();
    proto::DeleteListData old;
    LG::Data().ClearAllCacheData();
    proto::UpdateListData lists;
    for (int i = 0; i < static_cast<int>(ways.size()); ++i) {
        const CourseProgress& way = ways[i];
        auto& course = *lists.add_conquestcourse();
        course.set_id(i + 1);
        course.set_courseid(i + 1);
        course.set_hole(way.passed);
        course.set_rewardtime(way.claimed ? now : 0);
        const auto* const last = ConfTable<ConfPvpConquestCourseMap>().GetByIDS({i + 1, way.passed, 0});
        const auto left = static_cast<std::int64_t>((1 - way.driven) * 1000 * (last ? last->CdTime : 0));
        course.set_turboendtime(now + left);
        course.set_originturboendtime(now + left);
        for (int hole = 1; hole <= way.passed; ++hole) {
            auto& map = *lists.add_conquestcoursemap();
            map.set_id(i * kHoles + hole);
            map.set_courseid(i + 1);
            map.set_hole(hole);
            map.set_matchcount(1);
            map.set_strokes(3 + hole % 3);
        }
    }
    auto& turbo = *lists.add_goods();
    turbo.set_id(1);
    turbo.set_gid(static_cast<int>(ConfPvpGoodsEnum::CONQUEST_TURBO_CARD));
    turbo.set_count(3);
    LG::Data().DoRefreshUpdateListData(lists);
}

void AddMapPreview(const char* name, int courseId, std::vector<CourseProgress> ways) {
    ScreenPreviews::Add(name, [courseId, ways] {
        FillCourses(ways);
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
    AddMapPreview("LGConquestCourseMatchMapHoleUI", 1, {{.passed = 6, .driven = 0.4}});
    AddMapPreview("LGConquestCourseMatchMapHoleUI:new", 1, {});
    AddMapPreview("LGConquestCourseMatchMapHoleUI:parked", 2, {{.passed = 18, .claimed = true}, {.passed = 4}});
    AddMapPreview("LGConquestCourseMatchMapHoleUI:all", 3,
                  {{.passed = 18, .claimed = true}, {.passed = 18, .claimed = true}, {.passed = 18, .claimed = true}});
    const auto addList = [](const char* name, std::vector<CourseProgress> ways) {
        ScreenPreviews::Add(name, [ways]() -> ScreenPropertiesPtr {
            FillCourses(ways);
            return nullptr;
        });
    };
    addList("LGConquestCourseMatchMapListUI", {{.passed = 18}, {.passed = 5, .driven = 0.6}});
    addList("LGConquestCourseMatchMapListUI:new", {});
    addList("LGConquestCourseMatchMapListUI:all",
            {{.passed = 18, .claimed = true}, {.passed = 18, .claimed = true}, {.passed = 18, .claimed = true}});
    ScreenPreviews::Add("LGConquestSpeedUpConfirmUI",
                        [] { return std::make_shared<LGConquestSpeedUpConfirmUIProperties>(); });
    AddEndPreview("LGConquestCourseMatchEndUI", true, 3);
    AddEndPreview("LGConquestCourseMatchEndUI:lost", false, 9);
}
