// The career simulation compared with the random numbers that it has to draw, its speed on all cores, and the memory of
// a long career.
#include <malloc.h>

#include <chrono>
#include <cmath>
#include <numbers>
#include <thread>

#include "Ratio.h"
#include "app/Careers.h"
#include "career/console/AutoPlayer.h"
#include "career/console/Balance.h"
#include "career/sim/BattleManager.h"
#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "career/sim/Schedules.h"
#include "career/sim/SeasonManager.h"
#include "career/sim/Seasons.h"
#include "core/RandUtil.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/RecordUtil.h"
#include "data/save/Role.h"
#include "data/save/SaveFormat.h"
#include "engine/base/MainThreadQueue.h"
#include "facade/DayResults.h"
#include "facade/Golfers.h"

namespace {
volatile double sink = 0;

double MeasureSeconds(const std::function<void()>& work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

// Measures processor time only, because other programs would disturb the measurement of a whole year.
double MeasureCpuSeconds(const std::function<void()>& work) {
    const double start = CpuSeconds();
    work();
    return CpuSeconds() - start;
}

bool CheckRatioLimit(const char* name, double ratio, const char* yardstick, double limit, bool atLeast = false) {
    const bool good = atLeast ? ratio >= limit : ratio <= limit;
    std::printf("%-44s ratio %8.3f  to %-36s wanted at %s %g%s\n", name, ratio, yardstick, atLeast ? "least" : "most",
                limit, good ? "" : "  OUTSIDE");
    return good;
}

// Draws the random numbers of one golfer on one hole, with the standard library's functions for the normal
// distribution.
void GenerateRandomNumbers() {
    const double u1 = RandUtil::battle.NextFraction(), u2 = RandUtil::battle.NextFraction();
    const double luck = std::sqrt(-2 * std::log(1 - u1)) * std::sin(2 * std::numbers::pi * (1 - u2));
    sink = sink + std::clamp(luck, -3.0, 3.0) + Utility::GetRandomFloat(-9, 9) + Utility::GetRandomFloat(-9, 9) +
           Utility::GetRandomInt(1, 100) + XShake::GetPointBetween(1, 90);
}

void CreateRole(ConfMatchEnum tier) {
    GameLogic::Role().CreateRole("Bench", "1", ConfPlayStyleEnum::BALANCED, ConfCountryEnum::US, 300046);
    FastLink::RoleMiniData().matchId = tier;
}
}  // namespace

int main() {
    const CareerFolder folder(std::nullopt);
    if (!StartGameWithoutWindow(folder.Path(), 1)) return 1;
    RecordUtil::LocalSaveEnable = false;
    bool good = true;

    // PlayCareers must come first: it forks, and the forked processes would lack the threads that a career in this
    // process starts.
    const int cores = static_cast<int>(std::thread::hardware_concurrency());
    constexpr int kCareers = 5;  // one player of each PlayerKind; two of them go on with a second golfer
    int failed = 0;
    const double careersPerSecond = kCareers / MeasureSeconds([&] { PlayCareers(1, 0, 1, folder, failed); });
    const double careersPerSecondOnAllCores =
        kCareers * cores / MeasureSeconds([&] { PlayCareers(cores, 0, cores, folder, failed); });
    std::printf("%.2f careers a second in one job, %.2f in %d\n", careersPerSecond, careersPerSecondOnAllCores, cores);
    good &= CheckRatioLimit("careers a second on all cores", careersPerSecondOnAllCores / (careersPerSecond * cores),
                            "cores x one job's", 0.5, true);

    // Measures a round with the whole field of the highest tier.
    CreateRole(ConfMatchEnum::CGL);
    GameLogic::SeasonManager::Instance().SeasonStart(ConfMatchEnum::CGL, 1);
    const auto season = BuildMatch(ConfMatchEnum::Tier_S, 1);
    StartSeason(*season, false);
    const MatchSchedule& event = *season->schedules[0];
    const std::vector<PlayerData> field = SeasonKindOf(*season).GetBattlePlayers(*season, event);
    const int holes = 18 * static_cast<int>(field.size());
    const auto round = [&] {
        Battle::DoBattle(
            *Create(season->matchId, event.scheduleId, field, 1, {.windSpeed = 3, .temp = 20, .windDirection = 90}));
    };
    good &= CompareTimes(
        "a round of 100 golfers", round, "its draws",
        [&] {
            for (int i = 0; i < holes; ++i) GenerateRandomNumbers();
        },
        2);
    std::vector<double> samples;
    for (int i = 0; i < 20; ++i) samples.push_back(MeasureCpuSeconds(round) / holes);
    std::sort(samples.begin(), samples.end());
    const double hole = samples[samples.size() / 2];

    // Simulates a year in the highest tier without saving. The first run keeps its rounds so that they can be counted.
    const auto startYear = [] {
        CreateRole(ConfMatchEnum::Tier_S);
        GameLogic::Round().NextDays(7, false);
    };
    startYear();
    GameLogic::Round().NextDays(357, false);
    int yearHoles = 0;
    for (const auto& [match, seasons] : FastLink::RoleData().matchData.seasons) {
        for (const auto& s : seasons) {
            for (const auto& schedule : s->schedules) {
                for (const auto& played : schedule->battleDatas)
                    yearHoles += 18 * static_cast<int>(played->players.size());
            }
        }
    }
    double year = 1e9;
    for (int run = 0; run < 5; ++run) {
        startYear();
        year = std::min(year, MeasureCpuSeconds([] {
                            for (int week = 0; week < 51; ++week) {
                                FastLink::Result().Reset();
                                GameLogic::BattleManager::Instance().ClearEndBattleData();
                                GameLogic::Round().NextDays(7, false);
                            }
                        }));
    }
    std::printf("a year of %d holes takes %.1f ms\n", yearHoles, year * 1000);
    good &= CheckRatioLimit("a year in the highest tier", year / (hole * yearHoles), "its golfers' holes", 2);

    // Measures the memory that the records of a long career take.
    CreateRole(ConfMatchEnum::CGL);
    AutoPlayer player(PlayerKind::sensible);
    for (double waited = 0; player.Next(waited) != GameState::END;) {
        player.ManageGolfer();
        MainThreadQueue::RunFrame();
    }
    const std::string file = Encode(FastLink::RoleData());
    const std::size_t before = mallinfo2().uordblks;
    RoleData role;
    Decode(file, role);
    const double heap = static_cast<double>(mallinfo2().uordblks - before);
    good &=
        CheckRatioLimit("memory of a career of 32 years", heap / static_cast<double>(file.size()), "its role file", 8);
    return good && failed == 0 ? 0 : 1;
}
