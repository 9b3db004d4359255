// A hole on the map of its course, with the road to the next one.
#pragma once

#include <functional>

#include "core/ActionEvent.h"
#include "data/conf/ConfPvpCourses.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"

enum class LGConquestCourseMatchMapHoleState { NotOpen = 0, NotPass = 1, HasPass = 2 };

class LGConquestCourseMatchMapHoleItem final : public Component {
public:
    Field<Button> notOpenBgImage{this, "notOpenBgImage"}, notPassBgImage{this, "notPassBgImage"},
        hasPassBgImage{this, "hasPassBgImage"}, selectBgImage{this, "selectBgImage"};
    Field<Node> hasPassFlagImage{this, "hasPassFlagImage"};
    Field<Text> courseNameTitleText{this, "courseNameTitleText"};
    Field<RectTransform> pathImage{this, "pathImage"};  // the road; its pivot is its left end

    // `nextPosition`: the anchored position of the next hole; none for the last hole.
    void SetData(const ConfPvpConquestCourseMap& row, std::optional<Vec2> nextPosition,
                 LGConquestCourseMatchMapHoleState state, std::function<void(int hole)> selectHoleAction);
    void SetSelected(bool isSelected) { selectBgImage->GetNode()->SetActive(isSelected); }
    int Hole() const { return hole_; }

    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    void SetState(LGConquestCourseMatchMapHoleState state);
    void RefreshPath(std::optional<Vec2> nextPosition);

    int hole_ = 0;
    std::function<void(int)> selectHoleAction_;
    ScopedListeners listeners_;
};
