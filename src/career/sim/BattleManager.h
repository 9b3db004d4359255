// Turns each day into rounds of golf, and each round of the role into experience, fans and wear.
#pragma once

#include "core/Singleton.h"
#include "data/save/CareerModel.h"
#include "facade/GameLogic.h"

struct BattleExp;

namespace GameLogic {
class BattleManager : public Singleton<BattleManager>, public IBattleManager {
public:
    std::shared_ptr<BattleResult> DoBattle(MatchBase* match, const std::shared_ptr<MatchSchedule>& schedule) override;
    std::shared_ptr<BattleData> TestBattle() override;
    void TestMatch() override;
    std::shared_ptr<MatchSchedule> GetNextSchedule() override;
    bool SelectRoguelike(MatchSchedule* matchSchedule, int index, int choose) override;

    void CheckTodayBattle();                    // once a day: the rounds of every running season
    void ClearEndBattleData();                  // once a Next: finished events keep only what the role's history needs
    PlayerStatus CheckPlayerSatus(int hpCost);  // what a day of golf costs the role

    BattleExp CalculateExp(BattleData& battleData);
    void SetViewer(BattleData& battleData);
    void CalculateBallDurability(const BattleData& battleData);
    int CalculateScore(const PlayerData& playerData);

private:
    friend class Singleton<BattleManager>;
    BattleManager() = default;
};
}  // namespace GameLogic
