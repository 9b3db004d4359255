// Entrances in which the guide moves in beside a card while the card's text is typed.
#pragma once

#include <functional>
#include <string>

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/common/shows/AnimationSteps.h"

class DialogAnim : public Component {
public:
    Field<RectTransform> enterBtn{this, "enterBtn"};
    Field<Text> desc{this, "desc"};
    Field<RectTransform> women{this, "women"}, bg{this, "bg"};
    Value<float> enterBtnPosY{this, "enterBtnPosY", 0}, bgPosY{this, "bgPosY", 0}, womenPosX{this, "womenPosX", 0};

protected:
    // `startDelay`: seconds before it starts. `extraSteps`: further steps, which `startDelay` doesn't delay.
    void Play(const std::string& text, float startDelay, std::vector<AnimationStep> extraSteps,
              std::function<void()> onFinished);

private:
    Sequence showSeq_;
};

class TeamInviteUIAnim final : public DialogAnim {
public:
    void PlayShowAnim(std::function<void()> finishCallbak = {});  // types the letter about the colleges
};

class LGNpcUIAnim final : public DialogAnim {
public:
    void PlayShowAnim(std::function<void()> finishCallbak, const std::string& descStr);
};

class WelcomeStarterUIAnim final : public DialogAnim {
public:
    Field<Image> darkImage{this, "darkImage"};
    void PlayShowAnim(const std::string& descText, bool isNeedAnimDark);  // false: darkImage is visible from the start
};
