// The entry to the offline career: a getter for each manager. Managers keep almost no state of their own; the career is
// in the save records. Callers include the header that defines the manager's interface:
//     #include "facade/Belongings.h"
//     GameLogic::Item().AddMoney(500, true);
//
// A getter that is called before its manager was installed logs an error and aborts the program. Tests that leave
// managers out install the bare interfaces, whose functions do nothing and return 0, false, null or empty.
#pragma once

#include <functional>

class ITalentManager;  // facade/Training.h

namespace GameLogic {
// facade/Belongings.h
class IBallManager;
class IGolfShaftManager;
class IItemManager;
// facade/Goals.h
class IAchievementManager;
class IBattlePassManager;
class IHonorManager;
class ITargetManager;
class IXmasManager;
// facade/Golfers.h
class IGameManager;
class IRoleManager;
// facade/Guide.h
class IGuideManager;
// facade/News.h
class IMessageManager;
// facade/Seasons.h
class IBattleManager;
class ICareerManager;
class IDraftManager;
class IGrandSlamManager;
class IHofManager;
class IMatchCdManager;
class IRoundManager;
class ISeasonManager;
class IWorldPointManager;
// facade/SideCompetitions.h
class ICelebrityTourManager;
class IIndividualTourManager;
// facade/Training.h
class IAbilityManager;
class ITrainManager;

// Each getter with its interface. The first call, from any thread, creates the manager, which then lives as long as the
// program. It always serves the golfer whose records are loaded.
#define CAREER_MANAGERS(ROW)                    \
    ROW(Ability, IAbilityManager)               \
    ROW(Achv, IAchievementManager)              \
    ROW(Ball, IBallManager)                     \
    ROW(Battle, IBattleManager)                 \
    ROW(BattlePass, IBattlePassManager)         \
    ROW(Career, ICareerManager)                 \
    ROW(Celebrity, ICelebrityTourManager)       \
    ROW(Draft, IDraftManager)                   \
    ROW(Game, IGameManager)                     \
    ROW(GolfShaft, IGolfShaftManager)           \
    ROW(GrandSlam, IGrandSlamManager)           \
    ROW(Guide, IGuideManager)                   \
    ROW(HofMgr, IHofManager)                    \
    ROW(Honor, IHonorManager)                   \
    ROW(IndividualTour, IIndividualTourManager) \
    ROW(Item, IItemManager)                     \
    ROW(MatchCd, IMatchCdManager)               \
    ROW(Message, IMessageManager)               \
    ROW(Role, IRoleManager)                     \
    ROW(Round, IRoundManager)                   \
    ROW(Season, ISeasonManager)                 \
    ROW(Target, ITargetManager)                 \
    ROW(Train, ITrainManager)                   \
    ROW(WorldPoint, IWorldPointManager)         \
    ROW(XmasMgr, IXmasManager)                  \
    ROW(TalentMgr, ITalentManager)

#define CAREER_GETTER(Name, Interface) Interface& Name();
CAREER_MANAGERS(CAREER_GETTER)
#undef CAREER_GETTER

// Where the getters find the managers. RegisterProgressionManagers(), RegisterSimulationManagers() and
// RegisterGuideManager() fill in their own before the first getter is called:
//     managers.Item = [] { return static_cast<IItemManager*>(&ItemManager::Instance()); };
struct Managers {
#define CAREER_SOURCE(Name, Interface) std::function<Interface*()> Name;
    CAREER_MANAGERS(CAREER_SOURCE)
#undef CAREER_SOURCE
};
Managers& TheManagers();
}  // namespace GameLogic
