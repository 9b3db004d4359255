// The lobby's cards for solo games: conquest courses, birdie challenge, weekly round.
#pragma once

#include "league/lobby/screens/BirdieLobbyCard.h"
#include "league/lobby/screens/ConquestLobbyCard.h"
#include "league/lobby/screens/WeeklyLobbyCard.h"

class SoloGameLobbyCards final : public Component {
public:
    Field<WeeklyLobbyCard> weekly{this, "weekly"};
    Field<ConquestLobbyCard> conquest{this, "conquest"};
    Field<BirdieLobbyCard> birdie{this, "birdie"};

    void Refresh() {
        weekly->Refresh();
        conquest->Refresh();
        birdie->RefreshBirdieMatchInfo();
    }
};
