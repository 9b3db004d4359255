// The pictures of several holes, one at a time: arrows, dots and a swipe turn the page.
#pragma once

#include "core/ActionEvent.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/scene/Tween.h"
#include "ui/common/SmallWidgets.h"

class HolePages final : public Component {
public:
    Field<Image> mapImage{this, "mapImage"};
    Field<Button> leftButton{this, "leftButton"}, rightButton{this, "rightButton"};
    Field<Node> pointContent{this, "pointContent"};  // the dots

    // Shows the first of `count` pages. `onPageTurned` is called to fill each page and its picture; holes count from 1.
    void Open(int count, std::function<void(int hole)> onPageTurned);
    void StopAnimation();  // ends the animation of a page turn

    void OnEnable() override;
    void OnDisable() override;

private:
    void TurnTo(int hole);
    void ShowCurrentPage();
    void PlayClickAndTurnTo(const char* button, int hole);
    void OnMapImageDragEnd(Vec2 dragDistance);

    int count_ = 1, hole_ = 1;
    std::function<void(int)> onPageTurned_;
    Vec2 swipeStart_;
    Sequence turnAnimation_;
    ScopedListeners listeners_;
};
