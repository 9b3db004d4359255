/*
 * Shows a count of clicks on puttBtn, starting from zero; the count goes up before it is passed
 * on, so the first click shows 1.
 */
#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"

// Counts putts that went in.
class PracticeUI final : public Component {
public:
    Field<Text> ballsText{this, "ballsText"};
    Field<Button> puttBtn{this, "puttBtn"};

    void OnCreate() override {
        puttBtn->onClick.Attach([this] { ShowBallCount(++ballCount_); });
        ShowBallCount(0);
    }

private:
    void ShowBallCount(int balls) { ballsText->text = std::to_string(balls); }
    int ballCount_ = 0;
};
