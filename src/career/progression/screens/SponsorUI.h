// Sponsors give money for diamonds.
#pragma once

#include "career/progression/screens/OfferUI.h"
#include "facade/Items.h"
#include "ui/framework/Screen.h"

// OfferUI does the selling; this class supplies the offers, the reason and the reward display.
class SponsorUI final : public OfferUI {
public:
    SponsorUI();

protected:
    void OnBought(const ItemData& reward) override;
};
