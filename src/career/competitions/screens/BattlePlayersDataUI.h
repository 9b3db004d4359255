// The leaderboard of golfers after a round or during a draft. In the college playoffs it is a fixed table of six
// golfers.
#pragma once

#include "career/competitions/screens/RankChangeOSA.h"
#include "career/competitions/screens/RoundLeaderboard.h"
#include "career/competitions/screens/StandingTexts.h"
#include "career/flow/RoundData.h"
#include "engine/canvas/ScrollView.h"
#include "ui/common/WidgetAnimations.h"

class BattlePlayerDataItem final : public MyOSAItemBase<BattlePlayerDataItemData> {
public:
    Field<IRankChangeRow> rankRow{this, "rankRow"};
    Field<StandingTexts> texts{this, "texts"};
    Field<Image> countryImage{this, "countryImage"};
    void SetData(int index, BattlePlayerDataItemData& data) override;
};

class BattlePlayersDataOSA final : public RankChangeOSA<BattlePlayerDataItem, BattlePlayerDataItemData> {
public:
    BattlePlayersDataOSA();
    using RankChangeOSA::SetData;
    // Ignores the flag: always scrolls to the row of the player's golfer.
    bool SetData(Datas datas, bool) { return SetData(std::move(datas)); }
    void LocateSelf();
};

class BattlePlayerCGLPlayoffDataItem final : public Component {
public:
    Field<StandingTexts> texts{this, "texts"};
    Field<Text> rank{this, "rank"}, zoneNumText{this, "zoneNumText"};  // zoneNumText: the college's area
    Field<Image> nation{this, "nation"};                               // the college's crest
    Field<Node> ownBand{this, "ownBand"};
    void SetData(const BattlePlayerDataItemData& data);
};

class BattlePlayersDataUI final : public RoundLeaderboard<VOBattlePlayersData> {
public:
    Field<Text> nation{this, "nation"};  // heading of the column of flags
    Field<Node> normalTitleBg{this, "normalTitleBg"};
    Field<BattlePlayersDataOSA> roundPlayerDataItemOSA{this, "roundPlayerDataItemOSA"};
    Field<ScrollView> cGLPlayoffScrollView{this, "cGLPlayoffScrollView"};
    FieldList<BattlePlayerCGLPlayoffDataItem> battlePlayerCGLPlayoffDataItemList{this,
                                                                                 "battlePlayerCGLPlayoffDataItemList"};
    Field<ShowItemAnim> cGLPlayoffDataItemAmin{this, "cGLPlayoffDataItemAmin"};
    Field<RectTransform> tip{this, "tip"};  // explains the averages
    Field<Button> driveTipBtn{this, "driveTipBtn"}, locateSelfButton{this, "locateSelfButton"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    int GetInitToggleType() override;

protected:
    void ShowRows(Rows rows, bool animatesMove) override;

private:
    void ShowCollegePlayoffRows(const Rows& rows);
    void PlayTipAnim();
    Sequence tipSeq_;
    bool isHide_ = true;  // whether the tip is hidden
};
