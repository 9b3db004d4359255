// The golfers and teams that have reached the college playoffs.
#pragma once

#include "career/competitions/screens/BattleComTopInfoItem.h"
#include "career/competitions/screens/ResultScreen.h"
#include "career/flow/CollegeRanks.h"
#include "ui/common/shows/ResultAnimations.h"

// A slot for one golfer. SetData(nullptr) leaves it empty.
class PromotionPlayerItem final : public Component {
public:
    Field<Text> playerNameText{this, "playerNameText"}, ageText{this, "ageText"}, areaText{this, "areaText"};
    Field<Image> teamIconImage{this, "teamIconImage"};
    Value<Color> mineColor{this, "mineColor"}, otherColor{this, "otherColor"};  // colours of the golfer's name
    void SetData(const PromotionPlayerData* data);
};

class PromotionTeamItem final : public Component {
public:
    Field<Text> teamName{this, "teamName"};
    Field<Image> teamIcon{this, "teamIcon"};
    void SetData(const PromotionTeamData* data);
};

class CGLPromotionUI final : public ResultScreen<APanelController<VOCGLPromotionData>> {
public:
    Field<BattleComTopInfoItem> topInfoItem{this, "topInfoItem"};
    Field<CGLPromotionUIAnim> anim{this, "anim"};
    FieldList<PromotionPlayerItem> promotionPlayerArray{this, "promotionPlayerArray"};
    FieldList<PromotionTeamItem> promotionTeamItemArray{this, "promotionTeamItemArray"};
    void AfterActive() override;
};
