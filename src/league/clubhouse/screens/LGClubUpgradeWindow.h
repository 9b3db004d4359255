// The window that upgrades a club of the league: its abilities now, what its next star adds, and what that star costs.
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "league/LGItemData.h"
#include "league/screens/LGClubUpgradeWindowProperties.h"
#include "ui/common/UpgradeEffect.h"

// One ability of a club: its value now, with the next star and with all stars.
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
        clubLevelNumText{this, "clubLevelNumText"}, useText{this, "useText"};
    Field<Image> clubIconImage{this, "clubIconImage"};
    Field<Node> putterTipText{this, "putterTipText"};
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
    void OnLanguageChange() override { RefreshUI(); }

    // The putter's strength is scaled by the length of its guide line, relative to the longest one.
    static float GetDisplayStrength(const ConfPvpClubAttribute& attribute, const ConfPvpClubAttribute& maxAttribute,
                                    bool isPutter);

private:
    const ConfPvpClub& Club() const { return *Properties().confPvpClub; }
    void RefreshUI();
    void RefreshAbilities(int star, bool isMaxStar);
    void RefreshPrice();
    void OnClickUpgradeBtn();

    LGItemData piecesCost_, goldCost_;  // what the next star costs
    // pendingRequest_: number of the running request; 0: none. A second request at the same time could buy a star whose
    // price the player has not seen.
    int lastRequest_ = 0, pendingRequest_ = 0;
};
