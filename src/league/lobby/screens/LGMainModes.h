// The lobby's buttons for solo games: conquest courses, birdie challenge, weekly round.
#pragma once

#include "league/lobby/screens/LGMainBirdie.h"
#include "league/lobby/screens/LGMainConquest.h"
#include "league/lobby/screens/LGMainWeekly.h"

class LGMainModes final : public Component {
public:
    Field<LGMainWeekly> weekly{this, "weekly"};
    Field<LGMainConquest> conquest{this, "conquest"};
    Field<LGMainBirdie> birdie{this, "birdie"};

    void Refresh() {
        weekly->Refresh();
        conquest->Refresh();
        birdie->RefreshBirdieMatchInfo();
    }
};
