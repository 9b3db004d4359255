// A row of a ranking: place, flag or crest, name, and figures. Its template decides which of these there are and where.
// A ranking with other columns is another template of this class:
//     assets/Widgets/ResultMyTeamPlayerItem.xml:   <RankItem height="52"> ... </RankItem>
//     <RankOSA field="..." row="ResultMyTeamPlayerItem"/>
#pragma once

#include "career/flow/RankData.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/common/SmallWidgets.h"
#include "ui/framework/MyItemOSABase.h"

class RankItem final : public MyOSAItemBase<RankItemData> {
public:
    Field<DarkLightItem> stripes{this, "stripes"};
    Field<Node> ownBand{this, "ownBand"};
    Field<Image> medal{this, "medal", kOptional};  // behind ranks 1 to 3
    Field<Image> badge{this, "badge", kOptional};  // flag or crest
    Field<Text> rank{this, "rank", kOptional}, playerName{this, "playerName"};
    Field<Node> tag{this, "tag", kOptional};          // visible when IsTagged
    Field<Text> title{this, "title", kOptional};      // the only content of a title row
    Field<Node> content{this, "content", kOptional};  // holds everything but the title
    FieldList<Text> figures{this, "figures", kOptional};
    Field<Image> bar{this, "bar", kOptional};                 // its length is RankItemData::Share
    Field<Button> playOffBtn{this, "playOffBtn", kOptional};  // opens the card of the golfer's play-off
    Field<Button> titleBtn{this, "titleBtn", kOptional};      // explains the cut line
    Value<bool> lightFirst{this, "lightFirst", false};        // the first row has the lighter stripe
    Value<bool> marksStrokes{this, "marksStrokes", false};    // figures below par have their own colour
    // Text colours of the player's own row, of all other rows, and of the number on a medal.
    Value<Color> greenColor{this, "greenColor", {0, 1, 0, 1}}, normalColor{this, "normalColor", {0, 0, 0, 1}},
        top3RankColor{this, "top3RankColor", {1, 1, 1, 1}};

    void SetData(int index, RankItemData& data) override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnClickPlayOff();
    void OnClickTitle();
    ScreenPropertiesPtr playOff_;
};

class RankOSA final : public MyItemOSABase<RankItem, RankItemData> {
public:
    void OnCreate() override;
};
