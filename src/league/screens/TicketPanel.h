// Shows how many tickets for the weekly round the player has.
#pragma once

#include "core/ActionEvent.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"

class TicketPanel final : public Component {
public:
    Field<Text> ticketText{this, "ticketText"};
    Field<Button> ticketButton{this, "ticketButton"};

    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    ScopedListeners listeners_;
};
