// The talents of a professional, on a tab of the profile page: the grid, the card of the selected talent, and the three
// groups with their stars. TalentPad keeps the selection; the others read it and are notified through
// ActionManager::TalentUI.
#pragma once

#include "career/progression/screens/TalentGroupBar.h"
#include "core/ActionEvent.h"
#include "engine/canvas/List.h"
#include "ui/common/IconUtil.h"
#include "ui/common/ItemCells.h"
#include "ui/common/SmallWidgets.h"
#include "ui/framework/Screen.h"

struct ConfTalent2;

// A talent's tile, in one of three shapes. The card of the selected talent contains one, too.
class TalentSubItem final : public Component {
public:
    Value<bool> isChoice{this, "isChoice", true};  // true: a press selects the tile, which then gets a frame
    Field<Button> subItemButton{this, "subItemButton"};
    Field<Image> bgImage{this, "bgImage"}, talentIcon{this, "talentIcon"};
    Field<Node> selected{this, "selected"}, darkImage{this, "darkImage"}, lockImage{this, "lockImage"};
    Field<Text> levelText{this, "levelText"};
    Field<Node> redDot{this, "redDot"};

    void SetData(const ConfTalent2* talent, TalentItemType shape);
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    void RefreshLock(bool needAnim);
    void RefreshSelectionMark();
    void RefreshLevel(bool needAnim);
    void RefreshRedDot();
    void PlayHighlight();

    const ConfTalent2* confTalent_ = nullptr;
    Tween highlight_;
    Sequence levelSeq_, selectSeq_;
    ScopedListeners listeners_;
};

// A cell of the grid. A big talent takes two cells: its tile belongs to the first one and covers both.
class TalentItem final : public Component {
public:
    Field<TalentSubItem> normalItem{this, "normalItem"}, horizontalItem{this, "horizontalItem"},
        verticalItem{this, "verticalItem"};

    void SetData(const ConfTalent2* talent);  // null for an empty cell
    // None, with an error in the log, when its cells form no known shape.
    static TalentItemType ShapeOf(const ConfTalent2& talent);
};

class TalentOSA final : public List {
public:
    void Bind(ListRow& row) override;
    void OnEnable() override;

private:
    void ReadTalents();
    void SelectFirstLockedTalent();            // if none is locked, the talent of the first cell
    std::vector<const ConfTalent2*> talents_;  // one talent for each cell; null: no tile there
};

class TalentUIGroupItem final : public Component {
public:
    Value<int> groupIndex{this, "groupIndex", 1};
    Field<Button> groupItemButton{this, "groupItemButton"};
    Field<Text> nameText{this, "nameText"};
    Field<TalentGroupBar> bar{this, "bar"};

    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    void RefreshUI(bool needAnim);
    void OnClickGroupItemButton();
    ScopedListeners listeners_;
};

// ── the card, and the whole pad ──

class TalentUIUpgradePanel final : public Component {
public:
    Field<RectTransform> movePanel{this, "movePanel"};  // jumps a little at each selection
    Field<TalentSubItem> normalItem{this, "normalItem"};
    Field<Text> nameText{this, "nameText"}, descText{this, "descText"};
    Field<Text> gainText{this, "gainText"};  // the abilities that the talent raises, and by how much
    Field<CostPanel> costPanel{this, "costPanel"};
    Field<VideoBtn> adActiveBtn{this, "adActiveBtn"};  // only one of the three buttons or maxLevelPanel is visible
    Field<Button> costActiveBtn{this, "costActiveBtn"}, levelUpBtn{this, "levelUpBtn"};
    Field<Node> maxLevelPanel{this, "maxLevelPanel"};
    Field<Node> adActiveRedDot{this, "adActiveRedDot"}, costActiveRedDot{this, "costActiveRedDot"},
        levelUpRedDot{this, "levelUpRedDot"};

    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    void OnSelectTalent(const ConfTalent2* talent);
    void RefreshUI();
    void OnClickCostActiveBtn();
    void OnClickLevelUpBtn();

    const ConfTalent2* confTalent_ = nullptr;
    Sequence changeAnim_;
    ScopedListeners listeners_;
};

class TalentPad final : public Component {
public:
    Field<OwnPanel> ownPanel{this, "ownPanel"};  // how much the player has of what the selected talent costs

    void PlayShowOwnAnim();  // called when its tab is selected
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    void RefreshCost();
    const ConfTalent2* confTalentselected_ = nullptr;
    Sequence showOwnAnim_;
    ScopedListeners listeners_;
};
