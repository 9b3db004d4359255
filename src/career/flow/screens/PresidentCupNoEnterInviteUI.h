// The card of a nations cup which the golfer only watches.
#pragma once

#include "career/flow/screens/InviteCard.h"
#include "engine/canvas/Image.h"

class PresidentCupNoEnterInviteUI final : public InviteCard {
public:
    Field<Image> nationImage{this, "nationImage"};
    void OnPropertiesSet() override;
};
