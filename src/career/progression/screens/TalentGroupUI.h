// Explains what each star of a talent group stands for.
#pragma once

#include "career/progression/screens/TalentGroupBar.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/Screen.h"

struct ConfTalentGroup;
struct ConfTalentGroupLevelUp;

// Names the group that the page shows. The pointer isn't owned, so the record must outlive the
// page; with nullptr the page fills in nothing.
struct TalentGroupUIProperties : PanelProperties {
    explicit TalentGroupUIProperties(const ConfTalentGroup* confTalentGroup = nullptr)
        : confTalentGroup(confTalentGroup) {}
    const ConfTalentGroup* confTalentGroup;
};

// One row of the page, with as many balls shown as the star's number and a panel that covers it
// until the star is won.
class TalentGroupUpgradeItem final : public Component {
public:
    FieldList<Image> ballImageList{this, "ballImageList"};
    Field<Text> descText{this, "descText"};
    Field<Node> lockPanel{this, "lockPanel"};
    void SetData(const ConfTalentGroup& group, const ConfTalentGroupLevelUp& row);
};

class TalentGroupUI final : public APanelController<TalentGroupUIProperties> {
public:
    Field<Button> closeButton{this, "closeButton"};
    Field<Image> bgImage{this, "bgImage"};
    Field<Text> groupNameText{this, "groupNameText"};
    Field<TalentGroupBar> bar{this, "bar"};
    // Ordered by star: the first item is for star 1.
    FieldList<TalentGroupUpgradeItem> talentGroupUpgradeItemList{this, "talentGroupUpgradeItemList"};

    void OnPropertiesSet() override;
    void AddListeners() override { On(closeButton, UIUtil::PlayClickAndHidePanel<TalentGroupUI>); }
};
