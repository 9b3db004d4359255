/*
 * Plays each hole of the course table in advance with golfers of several skills and stars, and
 * later answers requests with one of the stored results. The constructor spreads the holes over
 * threads, and PlayHole fills one list of results per pair of skill and star. PickResult chooses
 * the list nearest to the wanted golfer by chance and takes a random entry from it.
 */
#include "league/console/HoleResultPool.h"

#include <fmt/format.h>

#include <algorithm>
#include <atomic>
#include <mutex>
#include <thread>

#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfigManger.h"

using Ground = ConfPvpGroundTypeEnum;

namespace {
PlayedHole PlayHoleOnce(const MapInfo& map, const HoleData& hole, const GolferSettings& settings, std::uint64_t seed) {
    RandomSource random(seed);
    const Wind wind = RandomWind(random);
    // Uses the two seeds after the one for the wind, which is why the caller moves on by 3 per
    // round.
    AutoGolfer golfer(map, settings, seed + 1);
    HolePlay play(map, hole, wind, seed + 2);
    while (play.PlayStroke(golfer)) {
    }
    PlayedHole result{.strokes = play.StrokeCount(), .par = hole.par};
    // On a par 4 this looks at the first two strokes, or at fewer if the ball was in sooner.
    for (int i = 0; i < std::min(hole.par - 2, play.StrokeCount()); ++i) {
        const Ground ground = play.LiesAfterStrokes()[static_cast<std::size_t>(i)].ground;
        const bool isGreen = ground == Ground::GREEN || ground == Ground::HOLE;
        result.greenInOne |= isGreen && i == 0;
        result.greenInRegulation |= isGreen;
    }
    // One extra stroke from the second tee in the same wind. It is played on a separate Stroke and
    // does not count towards the round.
    if (map.extraTeePos) {
        const Lie tee = LieAt(map, *map.extraTeePos, Ground::TEE_BOX);
        Stroke stroke(map);
        const Swing swing = golfer.MakeSwing(tee, wind);
        result.playoffMeters = MetersToHole(map, stroke.Play(tee, swing, wind, 2 * random.NextFraction() - 1).lie);
    }
    return result;
}

// Picks one of the two entries of `kinds` around `value` by chance, more often the nearer one, and returns its index.
template <std::size_t Count>
std::size_t PickNearbyIndex(const std::array<int, Count>& kinds, double value, RandomSource& random) {
    // Needs at least two entries in ascending order. Between 20 and 40, a value of 25 takes the
    // upper one with a chance of 5 / 20 = 0.25. Values below the first entry give the first, and
    // values above the last give the last.
    std::size_t next = 1;
    while (next + 1 < Count && value > kinds[next]) ++next;
    const double low = kinds[next - 1], high = kinds[next];
    return random.NextFraction() < (value - low) / (high - low) ? next : next - 1;
}
}  // namespace

HoleResultPool::ResultsByKind HoleResultPool::PlayHole(const HoleData& hole, int rounds) {
    ResultsByKind kinds;
    CourseMaps maps;
    const auto* const map = maps.GetMapInfo(hole.map);
    // A hole without a map gets empty lists.
    if (!map) return kinds;
    // Starts anew for each hole, so the results do not depend on which thread plays it or when.
    std::uint64_t seed = 0;
    for (std::size_t kind = 0; kind < kinds.size(); ++kind) {
        const GolferSettings settings{
            .skill = kSkills[kind / kStars.size()], .star = kStars[kind % kStars.size()], .gaugeTime = hole.gaugeTime};
        for (int i = 0; i < rounds; ++i) kinds[kind].push_back(PlayHoleOnce(*map, hole, settings, seed += 3));
    }
    return kinds;
}

HoleResultPool::HoleResultPool(int rounds, const LinePrinter& printLine) {
    const auto& rows = ConfTable<ConfPvpCourseMap>().GetList();
    std::atomic<std::size_t> next = 0;
    std::mutex mutex;
    // Declared last and so destroyed first: the threads are joined while the counter and the mutex
    // they use still exist. The constructor therefore returns only after all holes are played.
    std::vector<std::jthread> workers;
    // The number of hardware threads may be reported as 0, so at least one worker is started.
    for (unsigned i = 0; i < std::max(std::thread::hardware_concurrency(), 1u); ++i) {
        workers.emplace_back([&] {
            // The atomic increment gives each row to exactly one worker.
            for (std::size_t n = next++; n < rows.size(); n = next++) {
                ResultsByKind kinds = PlayHole({.map = rows[n].MapId,
                                                .par = rows[n].Par,
                                                .yards = rows[n].Yard,
                                                .gaugeTime = rows[n].ClubControlMoveTime},
                                               rounds);
                // Taken only after the slow part, and held for the printing too, so that lines and
                // counts stay in order.
                const std::lock_guard lock(mutex);
                holes_[rows[n].MapId] = std::move(kinds);
                printLine(fmt::format("played hole {}, {} of {}", rows[n].MapId, holes_.size(), rows.size()));
            }
        });
    }
}

const PlayedHole& HoleResultPool::PickResult(const std::string& map, double skill, double star,
                                             RandomSource& random) const {
    const std::size_t skillIndex = PickNearbyIndex(kSkills, skill, random),
                      starIndex = PickNearbyIndex(kStars, star, random);
    // The index must follow the layout that PlayHole fills: all stars of the first skill, then
    // those of the next.
    const auto& results = holes_.at(map)[skillIndex * kStars.size() + starIndex];
    // Needs a list with at least one result, so the pool must have been built with a positive
    // number of rounds.
    return results[static_cast<std::size_t>(random.Range(0, static_cast<std::int64_t>(results.size())))];
}
