/*
 * Draws a numbered hole in one of three states and a straight road from it to the next. SetData
 * also clears the selection, so a caller has to call SetSelected afterwards. The item must be
 * positioned before SetData, because RefreshPath measures the road from its current anchored
 * position.
 */
#include "league/modes/screens/LGConquestCourseMatchMapHoleItem.h"

#include <cmath>
#include <numbers>

#include "ui/common/UIUtil.h"

using State = LGConquestCourseMatchMapHoleState;

void LGConquestCourseMatchMapHoleItem::SetData(const ConfPvpConquestCourseMap& row, std::optional<Vec2> nextPosition,
                                               State state, std::function<void(int)> selectHoleAction) {
    hole_ = row.Hole;
    selectHoleAction_ = std::move(selectHoleAction);
    courseNameTitleText->text = std::to_string(hole_);
    SetState(state);
    SetSelected(false);
    RefreshPath(nextPosition);
}

void LGConquestCourseMatchMapHoleItem::SetState(State state) {
    notOpenBgImage->GetNode()->SetActive(state == State::NotOpen);
    notPassBgImage->GetNode()->SetActive(state == State::NotPass);
    hasPassBgImage->GetNode()->SetActive(state == State::HasPass);
    hasPassFlagImage->SetActive(state == State::HasPass);
}

void LGConquestCourseMatchMapHoleItem::RefreshPath(std::optional<Vec2> nextPosition) {
    pathImage->GetNode()->SetActive(nextPosition.has_value());
    if (!nextPosition) return;
    const Vec2 path = *nextPosition - RectTransform::Of(GetNode())->AnchoredPosition();
    // The road is stretched to the distance and turned about its left end: an offset of (30, 40)
    // gives width 50 and about 53 degrees.
    pathImage->SetWidth(std::hypot(path.x, path.y));
    pathImage->SetRotation(std::atan2(path.y, path.x) * 180 / std::numbers::pi_v<float>);
}

void LGConquestCourseMatchMapHoleItem::OnEnable() {
    // The buttons share one handler, so a hole that is not open reports its number too, and the
    // receiver decides what to do.
    for (Button* const button : {notOpenBgImage.Get(), notPassBgImage.Get(), hasPassBgImage.Get(), selectBgImage.Get()})
        listeners_.Add(button->onClick, [this] {
            UIUtil::PlayClick();
            const auto action = selectHoleAction_;  // a copy, as the call may replace selectHoleAction_
            if (action) action(hole_);
        });
}
