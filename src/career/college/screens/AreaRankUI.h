// Base of the screens with standings by college area. Above them is the header of the competition, so `Data` must be a
// ResultHeader.
#pragma once

#include "career/competitions/screens/AreaLeaderboard.h"
#include "career/competitions/screens/BattleComTopInfoItem.h"
#include "career/competitions/screens/ResultScreen.h"
#include "ui/common/shows/ResultAnimations.h"

template <class Data>
class AreaRankUI : public ResultScreen<AreaLeaderboard<Data>> {
public:
    Field<BattleComTopInfoItem> topInfoItem{this, "topInfoItem"};
    Field<CGLPlayerRankUIAnim> anim{this, "anim"};

    void AfterActive() override {
        topInfoItem->SetData(this->Properties());
        AreaLeaderboard<Data>::AfterActive();
        anim->PlayShowAnim();
    }
};
