// The three pages that end the regular season, each of which leads to the next: the golfers of each area and who plays
// for their title, the teams of each area and who goes on, and all who meet in the playoffs.
#pragma once

#include "career/college/screens/AreaRankUI.h"
#include "career/competitions/screens/RankItem.h"
#include "career/flow/CollegeRanks.h"

class CGLPlayerRankUI final : public AreaRankUI<VOCGLPlayerRankData> {
public:
    Field<RankOSA> cGLPlayerRankOSA{this, "cGLPlayerRankOSA"};

protected:
    void ShowRows(Rows rows) override;
    void OnClickNextBtn() override;
};

class CGLMatchEndTeamRankUI final : public AreaRankUI<VOCGLMatchEndTeamRankData> {
public:
    Field<RankOSA> osa{this, "osa"};

protected:
    void ShowRows(Rows rows) override;
    void OnClickNextBtn() override;
};

// ── who meets in the playoffs; a slot without data is blank ──

class PromotionPlayerItem final : public Component {
public:
    Field<Text> playerNameText{this, "playerNameText"}, ageText{this, "ageText"}, areaText{this, "areaText"};
    Field<Image> teamIconImage{this, "teamIconImage"};
    Value<Color> mineColor{this, "mineColor"}, otherColor{this, "otherColor"};  // of the name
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
