/*
 * Turns the saved state of the celebrity cup into data for its home page, its bracket and the
 * player's match. The bracket is not stored but rebuilt from the rounds played, each winner being
 * copied into the next round; the home page builds one to name the next opponents. The match view
 * works out its rows and open card offers once, on construction, and then hands the offers out one
 * by one. Pairings and results come from GetOpposingPairs and PairMatch, so bracket and match view
 * follow the same rules.
 */
#include "career/flow/CelebrityCupData.h"

#include <fmt/format.h>

#include <algorithm>

#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "core/GolfDebug.h"
#include "core/Numbers.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "data/conf/OrderedRows.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"

PairPlayer::PairPlayer(const PlayerData& player) : PlayerId(player.playerId), Name("--"), IsMe(::IsPlayer(player)) {
    // Anyone else keeps the name "--" and type 0, but still has an id by which the bracket can
    // find them in a round.
    if (IsMe || CelebrityNpcCfg(player)) {
        Type = CelebrityType(player);
        Name = CelebrityName(player);
    }
}

// `defaultName` must not be null, because it is converted to a std::string.
std::string CelebrityCupTierName(int rank, const char* defaultName) {
    const auto* tier = ConfigRowForRank<ConfCelebrityRankReward>(rank);
    return tier ? tier->Description.Text() : defaultName;
}

// ── the home page ──

CrossStarHome::CrossStarHome() {
    auto& cup = GameLogic::Celebrity();
    const int countdownType = cup.GetCountdownType();
    IsWaiting = countdownType != 0;
    HasTeammate = cup.IsTeammateSelected();
    if (!IsWaiting && !HasTeammate) return;

    // Builds both text keys from their middle parts: "season_end" becomes
    // cs_cross_star_season_end_title and cs_cross_star_season_end_tip. The values fill
    // placeholders in the tip only.
    const auto setTexts = [this](const std::string& title, const std::string& tip, const auto&... values) {
        Title = i18nManager::i18n("cs_cross_star_" + title + "_title");
        Tip = Utility::SafeFormat(i18nManager::i18n("cs_cross_star_" + tip + "_tip"), values...);
    };
    const auto teammate = cup.GetTeammatePlayerData();
    // May stay empty, since the player can be waiting without a partner.
    const std::string partnerName = teammate ? PairPlayer(*teammate).Name : "";
    // Tested first, because a countdown of -1 decides the texts whatever the state of the bracket.
    if (countdownType == -1) {
        setTexts("wait_season_cd", "wait_season_cd");
    } else if (IsWaiting && cup.IsPlayerEliminated()) {
        setTexts("wait_season_end", "wait_season_end", partnerName);
    } else if (IsWaiting) {
        // `opponents` points into this bracket, so the bracket must live until the texts are set.
        // A pair that is returned has exactly two golfers, which makes both indices valid.
        const CrossStarSpider bracket;
        const auto* opponents = bracket.NextOpponents();
        opponents ? setTexts("wait_battle_cd", "wait_battle_cd_self_in", opponents->players[0].Name,
                             opponents->players[1].Name)
                  : setTexts("wait_battle_cd", "wait_battle_cd_self_out");
    } else if (cup.GetFinishSchedule() < cup.GetSchedulesCount()) {
        // From here on nothing is being waited for and there is a partner; what remains is whether
        // the cup still has rounds to play.
        setTexts("after_battle_cd", "after_battle_cd");
    } else {
        setTexts("season_end", "season_end", partnerName,
                 CelebrityCupTierName(cup.GetPlayerData(FastLink::RoleId())->rank));
    }
}

// ── the bracket ──

namespace {
// The sign of the lead is dropped, as the winner is marked elsewhere. A lead of 3 with two holes
// left gives "3&2", and a lead of -1 after the last hole gives "1up".
std::string MatchScoreText(const MatchPlayResult& duel) {
    const int up = std::abs(duel.lead);
    if (up == 0) return "";
    return duel.remainingHoles == 0 ? fmt::format("{}up", up) : fmt::format("{}&{}", up, duel.remainingHoles);
}

// Collects the four golfers in the order that PairMatch takes, first pair at 0 and 1, second at 2
// and 3. If a pair is unknown or a golfer is not in the round, the group stays untouched and its
// `isPlayed` false, which tells the caller that there is no winner to advance.
void SetMatchResult(CrossStarSpiderGroupData& group, const BattleData& round) {
    OpposingPairs results;
    for (std::size_t i = 0; i < results.size(); ++i) {
        const auto& pair = group.teamDataList[i / 2].players;
        results[i] = pair.size() == 2 ? round.players.Find(pair[i % 2].PlayerId) : nullptr;
        if (!results[i]) return;
    }
    const PairMatch match(results);
    using enum CrossStarSpiderTeamData::State;
    group.isPlayed = true;
    group.Score = MatchScoreText(match.result);
    // One pair wins even when the lead is 0 and the score text empty, so every match played sends
    // a pair on.
    group.teamDataList[0].state = match.isTeamAWin ? Win : Lose;
    group.teamDataList[1].state = match.isTeamAWin ? Lose : Win;
}
}  // namespace

bool CrossStarSpiderTeamData::IsPlayer() const { return std::ranges::any_of(players, &PairPlayer::IsMe); }

CrossStarSpider::CrossStarSpider() {
    // Creates all groups up front, so the screen can draw the full bracket before any pair is
    // known.
    for (const int matches : {8, 4, 2, 1}) groupListList.emplace_back(matches);
    const CelebrityMatch& cup = FastLink::RoleData().matchData.celebrityMatch;
    if (!cup.players.contains(FastLink::RoleId())) return;
    const auto meetings = GetOpposingPairs(cup.players);
    for (std::size_t i = 0; i < std::min(meetings.size(), groupListList[0].size()); ++i) {
        for (std::size_t k = 0; k < 4; ++k) {
            // Of the four golfers of a meeting, 0 and 1 form the first team, 2 and 3 the second.
            groupListList[0][i].teamDataList[k / 2].players.emplace_back(*meetings[i][k]);
        }
    }
    for (std::size_t round = 0; round < std::min(groupListList.size(), cup.schedules.size()); ++round) {
        // A round without battle data has not been played. Later rounds need its winners, so
        // filling the bracket ends here.
        if (cup.schedules[round]->battleDatas.empty()) break;
        ++roundsPlayed;
        for (std::size_t i = 0; i < groupListList[round].size(); ++i) {
            CrossStarSpiderGroupData& group = groupListList[round][i];
            // The matches of a round share one BattleData, in which each group looks up its own
            // golfers.
            SetMatchResult(group, *cup.schedules[round]->battleDatas.front());
            if (!group.isPlayed) continue;
            const auto& winner =
                group.teamDataList[group.teamDataList[0].state == CrossStarSpiderTeamData::State::Win ? 0 : 1];
            if (round + 1 < groupListList.size()) {
                // Two neighbouring matches feed one match of the next round: the winner of match 5
                // becomes the second team of match 2. Only the players are copied, so the new
                // team's state stays unknown until it has played.
                groupListList[round + 1][i / 2].teamDataList[i % 2].players = winner.players;
            } else {
                winTeamData = winner;
            }
        }
    }
}

const CrossStarSpiderTeamData* CrossStarSpider::NextOpponents() const {
    // The number of rounds played is also the index of the next round. After the final it is 4,
    // past the last column, and there are no opponents.
    const auto next = static_cast<std::size_t>(roundsPlayed);
    if (next >= groupListList.size()) return nullptr;
    const auto myGroup = std::ranges::find_if(groupListList[next], &CrossStarSpiderGroupData::IsPlayer);
    // A pair that has lost was not copied into this round, so no group contains the player. The
    // pointer returned below is valid only as long as this bracket.
    if (myGroup == groupListList[next].end()) return nullptr;
    const auto& opponents = myGroup->teamDataList[myGroup->teamDataList[0].IsPlayer() ? 1 : 0];
    return opponents.players.size() == 2 ? &opponents : nullptr;
}

// ── the match, hole by hole ──

namespace {
// Returns null and logs it when the offer has no cards or is not in the table.
std::shared_ptr<CrossStarRogueSelectUIProperties> MakeCardOffer(const RoguelikeData& data) {
    const auto* row = ConfTable<ConfMatchTalentRandom>().GetByID(data.randomId);
    auto offer = std::make_shared<CrossStarRogueSelectUIProperties>();
    offer->holeNum = data.hole;
    if (row) {
        const std::pair<int, int> cards[] = {
            {row->Talent1, row->Talent1Result}, {row->Talent2, row->Talent2Result}, {row->Talent3, row->Talent3Result}};
        int number = 0;
        for (const auto& [id, result] : cards) {
            // Counts empty slots too, so that a card keeps its number from the table: if the first
            // slot is empty, the second card is still number 2.
            ++number;
            const auto* card = id == 0 ? nullptr : ConfTable<ConfMatchTalent>().GetByID(id);
            if (card) offer->cards.push_back({card, result, number});
        }
        const auto* description = ConfTable<ConfMatchTalentRandomDesc>().GetByID(row->DescId);
        if (description) offer->Description = description->Description;
    }
    if (!offer->cards.empty()) return offer;
    GolfDebug::LogError("VOCrossStarHolesGradeData , an offer has no cards , randomId = ", data.randomId);
    return nullptr;
}
}  // namespace

// `matchSchedule` is declared before `PlaceInfoData` and so is initialized first; the latter must
// read the member, as `round` has been moved from. The round must not be null and needs at least
// one battle.
VOCrossStarHolesGradeData::VOCrossStarHolesGradeData(std::shared_ptr<MatchSchedule> round)
    : matchSchedule(std::move(round)), PlaceInfoData(VOBattleData(matchSchedule->battleDatas.front())) {
    const BattleData& roundData = *matchSchedule->battleDatas.front();
    const auto meetings = GetOpposingPairs(roundData.players);
    const auto myMeeting = std::ranges::find_if(meetings, [](const OpposingPairs& meeting) {
        return std::ranges::any_of(meeting, [](const PlayerData* player) { return IsPlayer(*player); });
    });
    if (myMeeting == meetings.end()) return;
    isFindMe = true;
    // Sides follow the order of the meeting, so the player's pair may be on either one. Blue is
    // the left pair, red the right.
    left = {PairPlayer(*(*myMeeting)[0]), PairPlayer(*(*myMeeting)[1])};
    right = {PairPlayer(*(*myMeeting)[2]), PairPlayer(*(*myMeeting)[3])};

    const PairMatch match(*myMeeting);
    const ConfCourse* course = PlaceInfoData.course;
    for (std::size_t hole = 0; hole < match.result.holes.size(); ++hole) {
        auto row = std::make_shared<CrossStarHoleGradeData>();
        row->holeIndex = static_cast<int>(hole);
        row->par = PlaceInfoData.GetParByIndex(row->holeIndex);
        if (course && row->holeIndex < course->Yards.Length()) {
            // The table holds tenths of a yard: 4128 is shown as 413.
            row->yards = RoundToInt(static_cast<float>(course->Yards[row->holeIndex]) / 10);
        }
        row->bluePair = left;
        row->redPair = right;
        // The result counts against par for both partners together. On a par 4, a blue value of -1
        // means 8 - 1 = 7 strokes.
        row->blue = 2 * row->par + match.result.holes[hole].blue;
        row->red = 2 * row->par + match.result.holes[hole].red;
        row->upNum = match.result.holes[hole].lead;
        HoleDatas.push_back(std::move(row));
    }

    // Relies on the return above, which has ruled out rounds without the player.
    const auto& offers = roundData.players.Find(FastLink::RoleId())->roguelikeDatas;
    for (std::size_t i = 0; i < offers.size(); ++i) {
        // Offers with a choice already made are skipped, so reopening the match does not present
        // them again.
        const auto offer = offers[i].choose == 0 ? MakeCardOffer(offers[i]) : nullptr;
        if (!offer) continue;
        offer->matchSchedule = matchSchedule;
        // The position among all offers of the round, including those skipped, not the position in
        // `offers_`.
        offer->index = static_cast<int>(i);
        offers_.push_back(offer);
    }
}

std::shared_ptr<CrossStarRogueSelectUIProperties> VOCrossStarHolesGradeData::TakeCardOffer(int hole) {
    const auto found = std::ranges::find(offers_, hole, &CrossStarRogueSelectUIProperties::holeNum);
    if (found == offers_.end()) return nullptr;
    // Copied before the erase, which destroys the element that `found` refers to.
    const auto offer = *found;
    offers_.erase(found);
    return offer;
}
