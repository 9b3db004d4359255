/*
 * Builds the bracket of the celebrity cup and the hole-by-hole view of the user's match from the
 * saved rounds. Golfers are put in the order of matchIndex, which makes two neighbours a pair and
 * four a match; PairMatch then works out the outcome. The bracket is not read from the save as
 * such but replayed round by round, with the winners carried into the next round.
 */
#include "career/flow/PairData.h"

#include <fmt/format.h>

#include <algorithm>

#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"

// The user's golfer needs no row among the celebrities. Anyone else without one keeps the name
// "--" and type 0.
PairPlayer::PairPlayer(const PlayerData& player) : PlayerId(player.playerId), Name("--"), IsMe(::IsPlayer(player)) {
    const ConfCelebrityNpc* row = CelebrityNpcCfg(player);
    if (IsMe || row) {
        Type = CelebrityType(player);
        Name = CelebrityName(player);
    }
}

namespace {
// In the order of their pairs: four for each match.
template <class Players>
std::vector<const PlayerData*> ByPair(const Players& players) {
    std::vector<const PlayerData*> list;
    for (const auto& [id, player] : players) list.push_back(&player);
    // Places in this list decide who partners and who meets whom. The sort is stable, so golfers
    // with an equal matchIndex stay in the order of the container.
    std::ranges::stable_sort(list, {}, &PlayerData::matchIndex);
    return list;
}

// A lead of -3 with 2 holes not played gives "3&2", and -1 after the last hole gives "1up". The
// sign is dropped, so the text does not tell who won.
std::string ScoreOf(const HoleBattle& duel) {
    const int up = std::abs(duel.lead);
    if (up == 0) return "";
    return duel.notPlayed == 0 ? fmt::format("{}up", up) : fmt::format("{}&{}", up, duel.notPlayed);
}

void Decide(CrossStarSpiderGroupData& group, const BattleData& round) {
    const PlayerData* results[4];
    // i / 2 picks the pair and i % 2 the partner. If a pair is incomplete or a golfer is not in
    // the round, the group stays as it was, not played.
    for (std::size_t i = 0; i < 4; ++i) {
        const auto& pair = group.teamDataList[i / 2].players;
        results[i] = pair.size() == 2 ? round.players.Find(pair[i % 2].PlayerId) : nullptr;
        if (!results[i]) return;
    }
    const PairMatch match(*results[0], *results[1], *results[2], *results[3]);
    using enum CrossStarSpiderTeamData::State;
    group.isPlayed = true;
    group.Score = ScoreOf(match.duel);
    // The lead cannot decide this: it is 0 in a level match, which has a winner all the same.
    group.teamDataList[0].state = match.isTeamAWin ? Win : Lose;
    group.teamDataList[1].state = match.isTeamAWin ? Lose : Win;
}
}  // namespace

bool CrossStarSpiderTeamData::IsPlayer() const { return std::ranges::any_of(players, &PairPlayer::IsMe); }

CrossStarSpider::CrossStarSpider() {
    const CelebrityMatch& cup = FastLink::RoleData().matchData.celebrityMatch;
    for (int round = 0, matches = 8; matches > 0; ++round, matches /= 2) {
        auto& groups = groupListList.emplace_back(matches);
        for (auto& group : groups) group.round = group.teamDataList[0].round = group.teamDataList[1].round = round;
    }
    winTeamData.round = static_cast<int>(groupListList.size());
    // The empty matches exist by now, so the bracket keeps its shape without golfers.
    if (!cup.players.contains(FastLink::RoleId())) return;
    const auto players = ByPair(cup.players);
    for (std::size_t i = 0; i < std::min<std::size_t>(players.size(), 32); ++i) {
        // Golfer 14, counted from 0, goes to match 3 and its second pair: 14 / 4 is 3, and 14 / 2
        // % 2 is 1. The limit of 32 is 8 matches of four.
        groupListList[0][i / 4].teamDataList[i / 2 % 2].players.emplace_back(*players[i]);
    }
    // Rounds must go in order, as Decide looks up the pairs that the round before has sent on.
    for (std::size_t round = 0; round < std::min(groupListList.size(), cup.schedules.size()); ++round) {
        if (cup.schedules[round]->battleDatas.empty()) break;
        for (std::size_t i = 0; i < groupListList[round].size(); ++i) {
            CrossStarSpiderGroupData& group = groupListList[round][i];
            Decide(group, *cup.schedules[round]->battleDatas.front());
            // A match without an outcome sends nobody on, so the match that waits for its winner
            // stays open too.
            if (!group.isPlayed) continue;
            const auto& winner =
                group.teamDataList[group.teamDataList[0].state == CrossStarSpiderTeamData::State::Win ? 0 : 1];
            if (round + 1 < groupListList.size()) {
                // The winners of matches 4 and 5 meet in match 2 of the next round: i / 2 is the
                // match, i % 2 the side.
                groupListList[round + 1][i / 2].teamDataList[i % 2].players = winner.players;
            } else {
                winTeamData.players = winner.players;
                winTeamData.state = winner.state;
            }
        }
    }
}

const CrossStarSpiderTeamData* CrossStarSpider::NextOpponents() const {
    // The number of finished rounds serves as the index of the next one: after 2 it is the round
    // with 2 matches, and after 4 it is past the final.
    const auto next = static_cast<std::size_t>(FastLink::RoleData().matchData.celebrityMatch.finishSchedule);
    if (next >= groupListList.size()) return nullptr;
    const auto mine = std::ranges::find_if(groupListList[next], &CrossStarSpiderGroupData::IsPlayer);
    if (mine == groupListList[next].end()) return nullptr;
    const auto& others = mine->teamDataList[mine->teamDataList[0].IsPlayer() ? 1 : 0];
    return others.players.size() == 2 ? &others : nullptr;
}

// matchSchedule is declared before PlaceInfoData and so is set first; `round` is empty after the
// move and must not be read. The round needs at least one battle, as front() may not be called on
// an empty list.
VOCrossStarHolesGradeData::VOCrossStarHolesGradeData(std::shared_ptr<MatchSchedule> round)
    : matchSchedule(std::move(round)), PlaceInfoData(VOBattleData(matchSchedule->battleDatas.front())) {
    const auto players = ByPair(matchSchedule->battleDatas.front()->players);
    // Testing i + 3 keeps an incomplete last four out.
    for (std::size_t i = 0; i + 3 < players.size(); i += 4) {
        if (std::none_of(players.begin() + static_cast<std::ptrdiff_t>(i),
                         players.begin() + static_cast<std::ptrdiff_t>(i) + 4,
                         [](const PlayerData* player) { return ::IsPlayer(*player); })) {
            continue;
        }
        isFindMe = true;
        left = {PairPlayer(*players[i]), PairPlayer(*players[i + 1])};
        right = {PairPlayer(*players[i + 2]), PairPlayer(*players[i + 3])};
        const PairMatch match(*players[i], *players[i + 1], *players[i + 2], *players[i + 3]);
        for (std::size_t hole = 0; hole < match.duel.holes.size(); ++hole) {
            auto row = std::make_shared<CrossStarHoleGradeData>();
            row->holeIndex = static_cast<int>(hole);
            row->par = PlaceInfoData.GetParByIndex(row->holeIndex);
            const ConfCourse* course = PlaceInfoData.course;
            if (course && row->holeIndex < course->Yards.Length()) {
                row->yard = static_cast<float>(course->Yards[row->holeIndex]);
            }
            // The strokes of both partners count, so par counts twice: on a par 4, a pair at -1
            // has 2 * 4 - 1 = 7.
            row->blue = 2 * row->par + match.duel.holes[hole].blue;
            row->red = 2 * row->par + match.duel.holes[hole].red;
            row->upNum = match.duel.holes[hole].lead;
            HoleDatas.push_back(std::move(row));
        }
        return;
    }
}

int VOCrossStarHolesGradeData::OfferAt(int hole) const {
    const PlayerData* me = matchSchedule->battleDatas.front()->players.Find(FastLink::RoleId());
    if (!me) return -1;
    // An offer counts only while its `choose` is 0. The answer is its index among all offers of
    // the golfer, not just those for this hole.
    const auto offer = std::ranges::find_if(
        me->roguelikeDatas, [&](const RoguelikeData& data) { return data.choose == 0 && data.hole == hole; });
    return offer == me->roguelikeDatas.end() ? -1 : static_cast<int>(offer - me->roguelikeDatas.begin());
}
