// The end of an event for golfers: who won, and everybody below. Who played a play-off shows it hole by hole on a card
// of its own, which other lists open, too.
#pragma once

#include "career/competitions/screens/BattleComTopInfoItem.h"
#include "career/competitions/screens/RankItem.h"
#include "career/competitions/screens/ResultScreen.h"
#include "career/flow/ChampionData.h"

class NormalChampionUI final : public ResultScreen<APanelController<VONomalChampionData>> {
public:
    Field<BattleComTopInfoItem> battleComTopInfoItem{this, "battleComTopInfoItem"};
    Field<Node> meBgImage{this, "meBgImage"}, otherBgImage{this, "otherBgImage"};  // the user's golfer won, or another
    Field<Image> cupIcon{this, "cupIcon"}, teamIcon{this, "teamIcon"};             // the second is a flag
    Field<Text> title{this, "title"}, teamName{this, "teamName"}, strokesValue{this, "strokesValue"},
        pointValue{this, "pointValue"}, bonusValue{this, "bonusValue"};
    Field<RankOSA> normalChampionOSA{this, "normalChampionOSA"};

    void OnPropertiesSet() override;
    void AfterActive() override;
};

// ── the play-off ──

class NormalChampionPlayOffItem final : public MyOSAItemBase<PlayOffGolfer> {
public:
    Field<DarkLightItem> stripes{this, "stripes"};
    Field<Node> ownBand{this, "ownBand"};
    Field<Image> nationImage{this, "nationImage"};
    Field<Text> nameText{this, "nameText"};
    FieldList<GrossItem> grossItemList{this, "grossItemList"};  // one for each time that the hole may be played
    Value<Color> meColor{this, "meColor"}, otherColor{this, "otherColor"};  // of the name
    void SetData(int index, PlayOffGolfer& data) override;
};

class NormalChampionPlayOffOSA final : public MyItemOSABase<NormalChampionPlayOffItem, PlayOffGolfer> {};

class NormalChampionPlayOffUI final : public APanelController<NormalChampionPlayOffUIProperties> {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    Field<Text> hole{this, "hole"};  // which one, and its par
    Field<NormalChampionPlayOffOSA> golfers{this, "golfers"};
    void AddListeners() override { On(closeBtn, UIUtil::ClickToHide<NormalChampionPlayOffUI>); }
    void AfterActive() override;
};
