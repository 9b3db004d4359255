// What the golfer has played and won, year by year, with a tab for each kind of competition.
#pragma once

#include <map>

#include "career/flow/HomeData.h"
#include "data/conf/ConfCalendarEnums.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "ui/framework/ITogglePanel.h"
#include "ui/framework/MyItemOSABase.h"
#include "ui/framework/Screen.h"

// A row for one season. SetData writes every text and sets the visibility of all four panels, so a
// row can be reused for a season of another kind without leaving anything of the old one.
class UserRecordItem final : public MyOSAItemBase<VOUserRecordItemData> {
public:
    Field<Text> seasonYearText{this, "seasonYearText"}, matchNameText{this, "matchNameText"};
    // Which of these are visible depends on the kind of competition.
    Field<Node> fightCountPanel{this, "fightCountPanel"}, winCountPanel{this, "winCountPanel"},
        rankPanel{this, "rankPanel"}, winSidePanel{this, "winSidePanel"};
    Field<Text> fightCountNumText{this, "fightCountNumText"}, winCountNumText{this, "winCountNumText"},
        rankNumText{this, "rankNumText"}, winSideNumText{this, "winSideNumText"};
    // The wording changes with the competition: the team's wins in college, otherwise the
    // golfer's; the playoff place on tour, otherwise the plain place.
    Field<Text> winCountCaption{this, "winCountCaption"}, rankCaption{this, "rankCaption"};
    // SetData writes to indexes 0 to 3.
    FieldList<Text> dataValueTextListLine3{this, "dataValueTextListLine3"};  // aces, albatrosses, eagles, birdies
    // SetData writes to indexes 0 to 2, each with its own number format.
    FieldList<Text> dataValueTextListLine4{this, "dataValueTextListLine4"};  // drive, greens, putts
    void SetData(int index, VOUserRecordItemData& data) override;
};

class UserRecordOSA final : public MyItemOSABase<UserRecordItem, VOUserRecordItemData> {};

// The panel answers the questions of ITogglePanel about its tabs, and ChangePanel reacts to the
// chosen one. toggleDict_ must be filled by OnPropertiesSet before the listeners and the first
// selection use it.
class UserRecordUI final : public APanelController<>, public ITogglePanel {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    FieldList<Toggle> areaToggles{this, "areaToggles"};
    Field<UserRecordOSA> userRecordOSA{this, "userRecordOSA"};
    // Shown in place of the list when the chosen kind has no seasons.
    Field<Node> emptyNode{this, "emptyNode"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void RemoveListeners() override { RemoveToggleListeners(toggleDict_); }
    void AfterActive() override { InitToggleSelect(toggleDict_); }

    int GetInitToggleType() override { return static_cast<int>(ConfMatchTypeEnum::TOUR); }
    std::vector<int> GetEnumValues() override;
    std::string GetToggleName(int type) override;
    void ChangePanel(int type, bool isInit) override;

private:
    ToggleDict toggleDict_;
    // Rebuilt whenever the properties are set; within a kind, the seasons keep the order of the
    // record.
    std::map<ConfMatchTypeEnum, UserRecordOSA::Datas> itemDataDic_;
    // Type of the tab shown last, with which ChangePanel recognises a repeated tap.
    int currentType_ = 1;
};
