/*
 * Connects the career facade to the simulation by filling the slots of GameLogic::TheManagers()
 * with functions that return the manager singletons. Code that knows only the facade interfaces
 * reaches the concrete managers through these slots. A new manager needs both a slot in the facade
 * and an assignment here.
 */
#include "career/sim/Simulation.h"

#include "career/sim/BattleManager.h"
#include "career/sim/CareerManager.h"
#include "career/sim/CelebrityCup.h"
#include "career/sim/DraftManager.h"
#include "career/sim/HonorManager.h"
#include "career/sim/IndividualTours.h"
#include "career/sim/MessageManager.h"
#include "career/sim/RoleManager.h"
#include "career/sim/RoundManager.h"
#include "career/sim/SeasonManager.h"
#include "career/sim/TargetManager.h"
#include "career/sim/WorldPointManager.h"
#include "facade/GameLogic.h"

void RegisterSimulationManagers() {
    auto& managers = GameLogic::TheManagers();
    // Each slot gets a function and not a pointer, so Instance() runs when the slot is called, not
    // during registration. The order of these assignments therefore does not matter.
    managers.Battle = [] { return &GameLogic::BattleManager::Instance(); };
    managers.Career = [] { return &GameLogic::CareerManager::Instance(); };
    managers.Celebrity = [] { return &GameLogic::CelebrityTourManager::Instance(); };
    managers.Draft = [] { return &GameLogic::DraftManager::Instance(); };
    managers.GrandSlam = [] { return &GameLogic::GrandSlamManager::Instance(); };
    managers.HofMgr = [] { return &GameLogic::HofManager::Instance(); };
    managers.Honor = [] { return &GameLogic::HonorManager::Instance(); };
    managers.IndividualTour = [] { return &GameLogic::IndividualTourManager::Instance(); };
    managers.Message = [] { return &GameLogic::MessageManager::Instance(); };
    managers.Role = [] { return &GameLogic::RoleManager::Instance(); };
    managers.Round = [] { return &GameLogic::RoundManager::Instance(); };
    managers.Season = [] { return &GameLogic::SeasonManager::Instance(); };
    managers.Target = [] { return &GameLogic::TargetManager::Instance(); };
    managers.WorldPoint = [] { return &GameLogic::WorldPointManager::Instance(); };
}
