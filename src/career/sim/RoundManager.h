// Runs a career step, the days that one press of Next plays: a week, or 60 days for a new golfer. It ends early on a
// day that needs the player's attention.
#pragma once

#include <atomic>

#include "core/Singleton.h"
#include "facade/Seasons.h"

struct ConfTimeline;
class SaveTransaction;

namespace GameLogic {
class RoundManager : public Singleton<RoundManager>, public IRoundManager {
public:
    void Next(bool save) override;
    // For the developer tools: only the days, without cooldown, training, warnings, life events and pauses.
    void NextDays(int days, bool save) override;
    GameState NextResult() override { return nextResult_.load(std::memory_order_acquire); }
    void ResetNextResult() override;
    int GetBattleErning() override { return battleErning_; }
    void AddBattleErning(int value) override;
    GameState CheckSeasonCD() override;

    std::vector<const ConfTimeline*> GetTodayTimeLines();
    // Saves all three records or none. Otherwise the date in one could contradict the tier in another.
    static bool SaveCareerStep(SaveTransaction& transaction);

private:
    friend class Singleton<RoundManager>;
    RoundManager() = default;
    GameState PlayCareerStep(bool save);
    void PlayDay();

    // The one value that both threads use: written last, after all records and their files.
    std::atomic<GameState> nextResult_ = GameState::None;
    int battleErning_ = 0;  // prize money of the player's golfer since the last reset
};
}  // namespace GameLogic
