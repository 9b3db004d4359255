// The shop for tour tickets. Once a day, a ticket is free for watching a video.
#pragma once

#include "core/ActionEvent.h"
#include "ui/common/ItemCells.h"
#include "ui/framework/Screen.h"

struct ConfTourBuyTicket;

class TourBuyTicketItem final : public Component {
public:
    Field<RewardItem> rewardItem{this, "rewardItem"};
    Field<Button> buyButton{this, "buyButton"};
    Field<Text> diamondCostText{this, "diamondCostText"};
    Field<VideoBtn> adLightButton{this, "adLightButton"};  // gets today's free ticket
    Field<Button> adDarkButton{this, "adDarkButton"};      // shown once today's ticket is taken
    Field<Node> adDarkTipText{this, "adDarkTipText"};
    Value<Color> enoughColor{this, "enoughColor"}, notEnoughColor{this, "notEnoughColor"};

    void SetData(const ConfTourBuyTicket& row);
    void RefreshUI();
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnClickBuyButton();
    void AfterAd();
    void LogPress(const char* handler) const;  // adds the press to the crash log and plays the click sound
    const ConfTourBuyTicket* confTourBuyTicket_ = nullptr;
    ScopedListeners listeners_;
};

class TourBuyTicketUI final : public APanelController<> {
public:
    Field<Button> closeButton{this, "closeButton"};
    Field<Node> content{this, "content"};  // holds the rows

    void OnPropertiesSet() override;
    void AddListeners() override;
};
