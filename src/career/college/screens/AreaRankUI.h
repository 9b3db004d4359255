// A page with the standings of the college areas, under the head of its competition. `Data` are a ResultHead.
#pragma once

#include "career/competitions/screens/AreaBoard.h"
#include "career/competitions/screens/BattleComTopInfoItem.h"
#include "career/competitions/screens/ResultScreen.h"
#include "ui/common/shows/ResultShows.h"

template <class Data>
class AreaRankUI : public ResultScreen<AreaBoard<Data>> {
public:
    Field<BattleComTopInfoItem> topInfoItem{this, "topInfoItem"};
    Field<CGLPlayerRankUIAnim> anim{this, "anim"};

    void AfterActive() override {
        topInfoItem->SetData(this->Properties());
        AreaBoard<Data>::AfterActive();
        anim->PlayShowAnim();
    }
};
