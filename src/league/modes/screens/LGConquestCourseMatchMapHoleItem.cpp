#include "league/modes/screens/LGConquestCourseMatchMapHoleItem.h"

#include <cmath>
#include <numbers>

#include "ui/common/UIUtil.h"

using State = LGConquestCourseMatchMapHoleState;

void LGConquestCourseMatchMapHoleItem::SetData(const ConfPvpConquestCourseMap& row, std::optional<Vec2> next,
                                               State state, std::function<void(int)> selectHoleAction) {
    hole_ = row.Hole;
    selectHoleAction_ = std::move(selectHoleAction);
    courseNameTitleText->text = std::to_string(hole_);
    SetState(state);
    SetSelected(false);
    RefreshPath(next);
}

void LGConquestCourseMatchMapHoleItem::SetState(State state) {
    notOpenBgImage->GetNode()->SetActive(state == State::NotOpen);
    notPassBgImage->GetNode()->SetActive(state == State::NotPass);
    hasPassBgImage->GetNode()->SetActive(state == State::HasPass);
    hasPassFlagImage->SetActive(state == State::HasPass);
}

void LGConquestCourseMatchMapHoleItem::RefreshPath(std::optional<Vec2> next) {
    pathImage->GetNode()->SetActive(next.has_value());
    if (!next) return;
    const Vec2 way = *next - RectTransform::Of(GetNode())->AnchoredPosition();
    pathImage->SetWidth(std::hypot(way.x, way.y));
    pathImage->SetRotation(std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
}

void LGConquestCourseMatchMapHoleItem::OnEnable() {
    for (Button* const button : {notOpenBgImage.Get(), notPassBgImage.Get(), hasPassBgImage.Get(), selectBgImage.Get()})
        listening_.Add(button->onClick, [this] {
            UIUtil::PlayClick();
            const auto select = selectHoleAction_;  // a copy, as the call may replace selectHoleAction_
            if (select) select(hole_);
        });
}
