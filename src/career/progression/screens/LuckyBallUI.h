// Sells lucky balls, which bring more experience for some rounds.
#pragma once

#include "career/progression/screens/OfferUI.h"
#include "facade/Items.h"
#include "ui/framework/Screen.h"

class LuckyBallUI final : public OfferUI {
public:
    LuckyBallUI();

protected:
    void OnBought(const ItemData& reward) override;
};

void ShowLuckyBall();  // shows the running boost, or the offers when there is none
