// Offers the tickets that the player still needs to enter a tour.
#pragma once

#include "data/conf/ConfGoals.h"
#include "engine/canvas/Text.h"
#include "facade/Items.h"
#include "ui/framework/Screen.h"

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
        ItemData cost, tickets;  // `tickets`: how many are missing; 0: the player has enough by now
    };
    Offer MakeOffer() const;
    void OnClickBuyBtn();
};
