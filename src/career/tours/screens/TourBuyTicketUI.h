// The shop for tour tickets. One ticket a day is free, for a video.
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
    Field<Button> adDarkButton{this, "adDarkButton"};      // shown once it is taken
    Field<Node> adDarkTipText{this, "adDarkTipText"};
    Value<Color> enoughColor{this, "enoughColor"}, notEnoughColor{this, "notEnoughColor"};

    void SetData(const ConfTourBuyTicket& row);
    void RefreshUI();
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnClickBuyButton();
    void AfterAd();
    void Log(const char* handler) const;  // notes the press in the crash trail and plays the click
    const ConfTourBuyTicket* confTourBuyTicket_ = nullptr;
    Listening listening_;
};

class TourBuyTicketUI final : public APanelController<> {
public:
    Field<Button> closeButton{this, "closeButton"};
    Field<Node> content{this, "content"};  // holds the rows

    void OnPropertiesSet() override;
    void AddListeners() override;
};
