#include "career/progression/Progression.h"

#include "career/progression/AbilityManager.h"
#include "career/progression/AchievementManager.h"
#include "career/progression/BallManager.h"
#include "career/progression/BattlePassManager.h"
#include "career/progression/GameManager.h"
#include "career/progression/GolfShaftManager.h"
#include "career/progression/ItemManager.h"
#include "career/progression/MatchCdManager.h"
#include "career/progression/TalentManager.h"
#include "career/progression/TrainManager.h"
#include "career/progression/XmasManager.h"
#include "core/AppCallbacks.h"

void RegisterProgressionManagers() {
    using namespace GameLogic;
    Managers& managers = TheManagers();
    managers.Ability = [] { return &AbilityManager::Instance(); };
    managers.Achv = [] { return &AchievementManager::Instance(); };
    managers.Ball = [] { return &BallManager::Instance(); };
    managers.BattlePass = [] { return &BattlePassManager::Instance(); };
    managers.Game = [] { return &GameManager::Instance(); };
    managers.GolfShaft = [] { return &GolfShaftManager::Instance(); };
    managers.Item = [] { return &ItemManager::Instance(); };
    managers.MatchCd = [] { return &MatchCdManager::Instance(); };
    managers.TalentMgr = [] { return &TalentManager::Instance(); };
    managers.Train = [] { return &TrainManager::Instance(); };
    managers.XmasMgr = [] { return &XmasManager::Instance(); };
    TheAppCallbacks().UpdateAbilitySummary = &AbilityManager::UpdateAbilitySummary;
}
