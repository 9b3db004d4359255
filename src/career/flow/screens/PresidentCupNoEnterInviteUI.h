// The card for a nations cup in which the golfer does not play.
#pragma once

#include "career/flow/screens/InviteCard.h"
#include "engine/canvas/Image.h"

class PresidentCupNoEnterInviteUI final : public InviteCard {
public:
    Field<Image> nationImage{this, "nationImage"};
    void OnPropertiesSet() override;
};
