// A play-off, hole by hole, with the golfers who played it. Opens from several rankings.
#pragma once

#include "career/flow/ChampionData.h"
#include "ui/common/SmallWidgets.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/MyItemOSABase.h"

class NormalChampionPlayOffItem final : public MyOSAItemBase<PlayOffGolfer> {
public:
    Field<DarkLightItem> stripes{this, "stripes"};
    Field<Node> ownBand{this, "ownBand"};
    Field<Image> nationImage{this, "nationImage"};
    Field<Text> nameText{this, "nameText"};
    FieldList<GrossItem> grossItemList{this, "grossItemList"};  // one score for each time that the hole may be played
    Value<Color> meColor{this, "meColor"}, otherColor{this, "otherColor"};  // colours of the name
    void SetData(int index, PlayOffGolfer& data) override;
};

class NormalChampionPlayOffOSA final : public MyItemOSABase<NormalChampionPlayOffItem, PlayOffGolfer> {};

class NormalChampionPlayOffUI final : public APanelController<NormalChampionPlayOffUIProperties> {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    Field<Text> hole{this, "hole"};  // number and par of the play-off's hole
    Field<NormalChampionPlayOffOSA> golfers{this, "golfers"};
    void AddListeners() override { On(closeBtn, UIUtil::PlayClickAndHidePanel<NormalChampionPlayOffUI>); }
    void AfterActive() override;
};
