// Shows a card for each honour that the golfer has just won.
#pragma once

#include <queue>

#include "career/flow/PromptData.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/common/shows/ResultAnimations.h"
#include "ui/framework/ICheckNextPop.h"
#include "ui/framework/Screen.h"

class HonorGetUI final : public APanelController<VOHonorGetData>, public ICheckNextPop {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    Field<Text> content{this, "content"};  // name of the honour
    Field<Image> trophyIcon{this, "trophyIcon"};
    Field<HonorGetUIAnim> anim{this, "anim"};

    void AddListeners() override;
    void AfterActive() override;

private:
    void OnClickCloseBtn();
    void ShowNextHonor();  // after the last one, closes the screen and shows the next result page
    std::queue<int> remainingHonorIds_;
};
