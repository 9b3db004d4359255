// A club of the league: what it does now, what its next star adds, and what that costs.
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "league/LGItemData.h"
#include "league/screens/LGClubUpgradeWindowProperties.h"
#include "ui/common/UpgradeEffect.h"

// One thing that a club does: now, with the next star, and with all of them.
class LGClubUpgradeWindowAbilityItem final : public Component {
public:
    Field<Image> progressFgImageMax{this, "progressFgImageMax"}, progressFgImageAdd{this, "progressFgImageAdd"},
        progressFgImageNow{this, "progressFgImageNow"};
    Field<Text> abilityNowNumText{this, "abilityNowNumText"}, abilityAddNumText{this, "abilityAddNumText"};

    void SetData(float now, float add, float max, float progressMax);
};

class LGClubUpgradeWindow final : public APanelController<LGClubUpgradeWindowProperties> {
public:
    Field<Text> windowTitle{this, "windowTitle"}, clubNameText{this, "clubNameText"},
        clubLevelNumText{this, "clubLevelNumText"};
    Field<Image> clubIconImage{this, "clubIconImage"};
    Field<Node> putterTipText{this, "putterTipText"}, idleText{this, "idleText"};  // nobody strikes with this club
    FieldList<LGClubUpgradeWindowAbilityItem> lGClubUpgradeWindowAbilityItem{this, "lGClubUpgradeWindowAbilityItem"};
    // ── the price ──
    Field<Node> costLayout{this, "costLayout"};
    Field<Button> fragmentLayoutButton{this, "fragmentLayoutButton"}, coinLayoutButton{this, "coinLayoutButton"};
    Field<Image> fragmentIconImage{this, "fragmentIconImage"};
    Field<Text> fragmentNumText{this, "fragmentNumText"}, coinNumText{this, "coinNumText"};
    Field<Button> upgradeBtn{this, "upgradeBtn"}, maxBtn{this, "maxBtn"}, closeButton{this, "closeButton"};
    Field<Node> upRedDot{this, "upRedDot"};
    Field<UpgradeEffect> upgradeEffect{this, "upgradeEffect"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void OnLanguage() override { RefreshUI(); }

    // For the putter the line that it shows counts, too.
    static float GetDisplayStrength(const ConfPvpClubAttribute& attribute, const ConfPvpClubAttribute& maxAttribute,
                                    bool isPutter);

private:
    const ConfPvpClub& Club() const { return *Properties().confPvpClub; }
    void RefreshUI();
    void RefreshAbilities(int star, bool isMaxStar);
    void RefreshPrice();
    void OnClickUpgradeBtn();

    LGItemData stuffData_, goldData_;    // what the next star costs
    int lastRequest_ = 0, pending_ = 0;  // one at a time: the next star has a price that nobody has seen
};
