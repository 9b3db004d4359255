// Shortcuts to the managers of the league:     LG::Data().UpdateData().user().gold()
#pragma once

#include "league/LGAchvManager.h"
#include "league/LGBagManager.h"
#include "league/LGLoginManager.h"
#include "league/LGMatchManager.h"
#include "league/LGRankManager.h"
#include "net/LGNetworkManager.h"
#include "net/LGTimeManager.h"
#include "net/LGUpdateDataManager.h"

// Gives short access to the singletons of the league. It holds no state: each manager is fetched
// through its Instance() at every call, and the helpers at the end read through these accessors.
struct LG {
    static SocketManager& Socket() { return SocketManager::Instance(); }
    static LGLoginManager& Login() { return LGLoginManager::Instance(); }
    static LGTimeManager& Time() { return LGTimeManager::Instance(); }
    static LGNetworkManager& Network() { return LGNetworkManager::Instance(); }
    static LGBagManager& Bag() { return LGBagManager::Instance(); }
    static LGAchvManager& Achv() { return LGAchvManager::Instance(); }
    static LGRankManager& Rank() { return LGRankManager::Instance(); }
    static LGMatchManager& Match() { return LGMatchManager::Instance(); }
    static LGUpdateDataManager& Data() { return LGUpdateDataManager::Instance(); }

    // Read from the current role record, so it may differ after a login. Code that waits for a
    // reply should save it and compare.
    static std::int64_t MyUid() { return Data().UpdateData().role().uid(); }
    // A reference: assigning to it changes the field in LGMatchManager.
    static int& SignRewardDay() { return Match().SignRewardDay; }
    static bool HasBattleGuide() { return Data().HasBattleGuide(); }
};
