// What the golfer has won: a card for each new honour.
#pragma once

#include <queue>

#include "career/flow/PromptData.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/common/shows/ResultShows.h"
#include "ui/framework/ICheckNextPop.h"
#include "ui/framework/Screen.h"

class HonorGetUI final : public APanelController<VOHonorGetData>, public ICheckNextPop {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    Field<Text> content{this, "content"};  // its name
    Field<Image> trophyIcon{this, "trophyIcon"};
    Field<HonorGetUIAnim> anim{this, "anim"};

    void AddListeners() override;
    void AfterActive() override;

private:
    void OnClickCloseBtn();
    void PopHonor();  // the next one, else the way on
    std::queue<int> hornorGetIds_;
};
