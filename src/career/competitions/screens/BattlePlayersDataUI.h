// The leaderboard of golfers after a round, and of a draft; in the college playoff a fixed table of its six golfers.
#pragma once

#include "career/competitions/screens/RankChange.h"
#include "career/competitions/screens/RoundBoard.h"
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

class BattlePlayersDataOSA final : public MyItemOSABase<BattlePlayerDataItem, BattlePlayerDataItemData>,
                                   public IRankChangeList {
public:
    Field<Group> roundTogglesCanvasGroup{this, "roundTogglesCanvasGroup"};

    BattlePlayersDataOSA();
    bool SetData(Datas datas) override { return SetData(std::move(datas), true); }
    bool SetData(Datas datas, bool needShowPlayer);  // the flag has no effect: the user's row always comes into view
    void PlayListAnim(int oldIndex, int newIndex) { rankChange_.Play(oldIndex, newIndex); }
    void LocateSelf();
    void OnDisable() override;

    UnfoldingList& Rows() override { return *this; }
    Group* Tabs() override { return roundTogglesCanvasGroup; }
    int MyIndex() const override;
    IRankChangeRow* RowAt(int index) const override;
    void MoveRow(int from, int to) override;

private:
    RankChange rankChange_;
};

class BattlePlayerCGLPlayoffDataItem final : public Component {
public:
    Field<StandingTexts> texts{this, "texts"};
    Field<Text> rank{this, "rank"}, zoneNumText{this, "zoneNumText"};  // the area of the college
    Field<Image> nation{this, "nation"};                               // its crest
    Field<Node> ownBand{this, "ownBand"};
    void SetData(const BattlePlayerDataItemData& data);
};

class BattlePlayersDataUI final : public RoundBoard<VOBattlePlayersData> {
public:
    Field<Text> nation{this, "nation"};  // title of the column of flags
    Field<Node> normalTitleBg{this, "normalTitleBg"};
    Field<BattlePlayersDataOSA> roundPlayerDataItemOSA{this, "roundPlayerDataItemOSA"};
    Field<ScrollView> cGLPlayoffScrollView{this, "cGLPlayoffScrollView"};
    FieldList<BattlePlayerCGLPlayoffDataItem> battlePlayerCGLPlayoffDataItemList{this,
                                                                                 "battlePlayerCGLPlayoffDataItemList"};
    Field<ShowItemAnim> cGLPlayoffDataItemAmin{this, "cGLPlayoffDataItemAmin"};
    Field<RectTransform> tip{this, "tip"};  // what the averages mean
    Field<Button> driveTipBtn{this, "driveTipBtn"}, locateSelfButton{this, "locateSelfButton"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    int GetInitToggleType() override;

protected:
    void ShowRows(Rows rows, bool travels) override;

private:
    void ShowPlayoff(const Rows& rows);
    void PlayTipAnim();
    Sequence tipSeq_;
    bool isHide_ = true;  // the tip
};
