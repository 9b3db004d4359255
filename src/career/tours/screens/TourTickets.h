// Tickets for tours: those that an entry lacks, the shop for more, and the free one of the day.
#pragma once

#include "core/ActionEvent.h"
#include "data/conf/ConfGoals.h"
#include "ui/common/ItemCells.h"
#include "ui/framework/Screen.h"

struct ConfTourBuyTicket;

// ── what an entry lacks ──

struct TourNoTicketUIProperties : PanelProperties {
    TourNoTicketUIProperties() = default;
    explicit TourNoTicketUIProperties(const ConfIndividualTourRule& rule) : confIndividualTourRule(rule) {}
    ConfIndividualTourRule confIndividualTourRule;
};

class TourNoTicketUI final : public APanelController<TourNoTicketUIProperties> {
public:
    Field<Button> closeButton{this, "closeButton"}, notBuyButton{this, "notBuyButton"}, buyButton{this, "buyButton"};
    Field<Text> ticketNeedTipText{this, "ticketNeedTipText"}, ticketBuyNumText{this, "ticketBuyNumText"},
        diamondCostNumText{this, "diamondCostNumText"};
    Value<Color> enoughColor{this, "enoughColor"}, notEnoughColor{this, "notEnoughColor"};

    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    struct Offer {
        ItemData cost, tickets;  // as many as are missing; none when some came meanwhile
    };
    Offer MakeOffer() const;
    void OnClickBuyBtn();
};

// ── the shop ──

class TourBuyTicketItem final : public Component {
public:
    Field<RewardItem> rewardItem{this, "rewardItem"};
    Field<Button> buyButton{this, "buyButton"};
    Field<Text> diamondCostText{this, "diamondCostText"};
    Field<VideoBtn> adLightButton{this, "adLightButton"};  // the free one of the day
    Field<Button> adDarkButton{this, "adDarkButton"};      // ... was taken
    Field<Node> adDarkTipText{this, "adDarkTipText"};
    Value<Color> enoughColor{this, "enoughColor"}, notEnoughColor{this, "notEnoughColor"};

    void SetData(const ConfTourBuyTicket& row);
    void RefreshUI();
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnClickBuyButton();
    void AfterAd();
    void Log(const char* handler) const;  // with the click that every button has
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
