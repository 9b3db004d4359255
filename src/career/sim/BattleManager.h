// Plays each day's rounds of golf. Those of the player's golfer also bring experience, talent points and fans, and wear
// out the ball. Takes the player's choice of cards in the celebrity cup, too.
#pragma once

#include "core/Singleton.h"
#include "data/save/CareerModel.h"
#include "facade/Seasons.h"

struct BattleExp;

namespace GameLogic {
class BattleManager : public Singleton<BattleManager>, public IBattleManager {
public:
    std::shared_ptr<BattleResult> DoBattle(MatchBase* match, const std::shared_ptr<MatchSchedule>& schedule) override;
    std::shared_ptr<BattleData> TestBattle() override;
    void TestMatch() override;
    std::shared_ptr<MatchSchedule> GetNextSchedule() override;
    bool SelectRoguelike(MatchSchedule* matchSchedule, int index, int choose) override;

    // Plays today's rounds of all running seasons. Ends seasons whose tournaments are over, and removes those of tiers
    // that the player's golfer has left. Called once a day.
    void CheckTodayBattle();
    // Shrinks the finished tournaments of running seasons to what the player's history needs: their own golfer and
    // team. Called once a career step.
    void ClearEndBattleData();
    // Takes the form that a day of golf costs the player's golfer, and `hpCost` energy if they have that much. Returns
    // whether they are short of form or of energy.
    PlayerStatus CheckPlayerSatus(int hpCost);

    BattleExp CalculateExp(BattleData& battleData);              // uses up a round of the lucky ball
    void SetViewer(BattleData& battleData);                      // sets the number of spectators; some become fans
    void CalculateBallDurability(const BattleData& battleData);  // wears out the golfer's ball
    // The score of a round, about 1000 at most. A better rank than in the previous round adds to it, so the rank is
    // saved for the next call.
    int CalculateScore(const PlayerData& playerData);

private:
    friend class Singleton<BattleManager>;
    BattleManager() = default;
};
}  // namespace GameLogic
