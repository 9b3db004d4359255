// Base of the two screens that list the golfers of a draft: one before the draft, one with its result.
#pragma once

#include "career/competitions/screens/BattleComTopInfoItem.h"
#include "career/competitions/screens/RankItem.h"
#include "career/competitions/screens/ResultScreen.h"
#include "career/flow/DraftRankData.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/shows/ResultAnimations.h"

template <class Data>
class DraftListUI : public ResultScreen<APanelController<Data>> {
public:
    Field<BattleComTopInfoItem> topInfoItem{this, "topInfoItem"};
    Field<RankOSA> osa{this, "osa"};
    Field<CGLPlayerRankUIAnim> anim{this, "anim"};

    void AfterActive() override {
        topInfoItem->SetData(this->Properties());
        OSAAnim::MoveToStart(osa);  // first, because SetData lets the rows in view unfold
        osa->SetData(this->Properties().PlayerTotalRanks);
        anim->PlayShowAnim();
    }
};
