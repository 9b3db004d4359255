/*
 * Runs the celebrity cup on the state kept in the golfer's save, which the helpers reach through
 * Cup(). InitMatch provides a playable cup, SelectTeammate forms the pairs, Next plays a round,
 * and Settle pays the prize and creates the following cup. The player's golfer joins the field
 * when a partner is chosen, so their presence there also tells whether that has happened. Pairs
 * are golfers with the same `matchIndex`, and the order of these numbers is the bracket. Waits are
 * stored as points in time and compared with the server's clock.
 */
#include "career/sim/CelebrityCup.h"

#include <algorithm>
#include <cmath>

#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "career/sim/RunAndLogMissingData.h"
#include "career/sim/Schedules.h"
#include "core/GolfDebug.h"
#include "core/RandUtil.h"
#include "core/TimeUtils.h"
#include "core/XShakeBucket.h"
#include "core/tovra/TovraUtil.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/OrderedRows.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/Belongings.h"
#include "facade/CareerStep.h"
#include "facade/Goals.h"
#include "facade/RewardUtil.h"
#include "facade/ScopedSave.h"
#include "facade/Training.h"

namespace {
// With the player's golfer, 31 celebrities make 32 golfers or 16 pairs, which four knockout rounds
// reduce to one. The three numbers depend on each other, as do the ranks in EliminateLosers.
constexpr int kRoundCount = 4, kCelebrityCount = 31;
constexpr int kSecondsBetweenRounds = ConfConst::CELEBRITY_CD_SCHEDULES,
              kSecondsBetweenCups = ConfConst::CELEBRITY_CD_SESONDS;  // seconds until the next cup

CelebrityMatch& Cup() { return FastLink::RoleData().matchData.celebrityMatch; }
// Null until SelectTeammate has added the golfer, and again once CreateCup has cleared the field.
PlayerData* RoleInCup() { return Cup().players.Find(FastLink::RoleId()); }
int RemainingRounds() { return static_cast<int>(Cup().schedules.size()) - Cup().finishSchedule; }

PlayerData* Teammate() {
    const PlayerData* me = RoleInCup();
    // A `matchIndex` of 0 means not paired yet. Without this check, unpaired golfers would count
    // as partners of each other.
    if (!me || me->matchIndex == 0) return nullptr;
    for (auto& [id, player] : Cup().players) {
        if (id != me->playerId && player.matchIndex == me->matchIndex) return &player;
    }
    return nullptr;
}

void AddFavor(int playerId, int favor) {
    int& value = Cup().playerFavor[playerId];
    // Favour is capped at the top only. A negative `favor` takes some away.
    value = std::min(value + favor, ConfConst::CELEBRITY_FAVOR_MAX);
}

bool HasCourse(const ConfSchedule& row) { return ConfTable<ConfCourse>().GetByID(row.Courses); }

std::vector<const ConfSchedule*> CupCourses() {
    std::vector<const ConfSchedule*> rows;
    for (const ConfSchedule& row : ConfTable<ConfSchedule>().GetList()) {
        if (row.MatchId == ConfMatchEnum::Celebrity && HasCourse(row)) rows.push_back(&row);
    }
    return rows;
}

// A saved cup may be on a course, or with a celebrity, that the game no longer has.
bool IsCupPlayable() {
    const auto& rounds = Cup().schedules;
    // A save without rounds counts as unplayable, which is how the first cup comes about. Checking
    // the first round is enough, because CreateCup puts all rounds on the same course.
    const auto* row = rounds.empty() ? nullptr : ConfTable<ConfSchedule>().GetByID(rounds.front()->scheduleId);
    const auto& players = Cup().players;
    return row && HasCourse(*row) && std::all_of(players.begin(), players.end(), [](const auto& entrant) {
               return IsPlayer(entrant.value) || NpcCfg(entrant.value);
           });
}

// Rarely draws the course of the last cup again.
int PickCourse() {
    XShakeBucket<int> bucket;
    for (const ConfSchedule* row : CupCourses()) {
        const bool isLastCourse =
            std::ranges::any_of(Cup().schedules, [&](const auto& round) { return round->scheduleId == row->Id; });
        // A weight of 1 instead of 0 keeps the draw possible if the last course is the only one
        // left. With four courses, the last one has a chance of 1 in 3001.
        bucket.AddItem(isLastCourse ? 1 : 1000, row->Id);
    }
    return bucket.GetOne();
}

// Replaces the field and the rounds but leaves favour, records and club progress alone. The state
// is PLAYING even if `start` lies ahead; the wait shows in `startDate` alone.
void CreateCup(Date start) {
    const RandUtil::ScopedSeparateSources separateRandom;
    CelebrityMatch& cup = Cup();
    cup.startDate = start;
    cup.state = MatchState::PLAYING;
    cup.players.clear();
    // Has to come before the old rounds are cleared, since PickCourse looks up the last course in
    // them.
    const int course = PickCourse();
    cup.schedules.clear();
    cup.finishSchedule = 0;
    XShakeBucket<int> celebrities;
    for (const ConfNpc& npc : ConfTable<ConfNpc>().GetList()) {
        if (npc.MatchId == ConfMatchEnum::Celebrity) celebrities.AddItem(100, npc.Id);
    }
    for (const int id : celebrities.GetN(kCelebrityCount)) {
        const ConfCelebrityNpc* row = ConfTable<ConfCelebrityNpc>().GetByID(id);
        // The initial favour is given once. Celebrities from earlier cups keep what they have,
        // even if it is 0.
        if (!cup.playerFavor.contains(id)) cup.playerFavor[id] = row ? row->InitFavor : 0;
        // The last argument is the `matchIndex`: nobody has a partner until SelectTeammate draws
        // up the pairs.
        cup.players[id] = MakePlayer(id, 0, 0);
    }
    for (int round = 1; round <= kRoundCount; ++round) {
        auto schedule = std::make_shared<MatchSchedule>();
        schedule->scheduleId = course;
        schedule->state = MatchState::PLAYING;
        schedule->matchRound = round;
        PickWeather(*schedule);
        cup.schedules.push_back(schedule);
    }
    SaveData(FastLink::RoleData());
}

// Limits waits to the longest that the cup normally has. They may be longer if they were set while the clock was ahead.
void ShortenExcessiveWaits() {
    const Date now = TimeUtils::ServerDate();
    CelebrityMatch& cup = Cup();
    cup.startDate = std::min(cup.startDate, now.AddSeconds(kSecondsBetweenCups));
    // At least one gap is allowed even with no rounds left, because a golfer who wins the final
    // still gets a wait of that length. With two rounds left, the limit is two gaps.
    cup.nextScheduleTime =
        std::min(cup.nextScheduleTime, now.AddSeconds(std::max(1, RemainingRounds()) * kSecondsBetweenRounds));
}

// Eliminates the losers and ranks everybody who played this round.
void EliminateLosers(const BattleData& round, int matchRound) {
    // The losers of rounds 1 to 4 get rank 16, 8, 4 and 2. The winners get half of that for now,
    // so 8 after round 1, and the next round overwrites it. Winning round 4 gives rank 1. Both
    // partners share the rank.
    const int loserRank = 1 << (5 - matchRound);
    for (const OpposingPairs& meeting : GetOpposingPairs(round.players)) {
        const PairMatch match(meeting);
        for (std::size_t i = 0; i < meeting.size(); ++i) {
            // The first two golfers of a meeting are pair A, the others pair B. An entrant wins if
            // their side is the one that won.
            const bool isWinner = match.isTeamAWin == (i < 2);
            PlayerData& entrant = Cup().players[meeting[i]->playerId];
            entrant.eliminated = !isWinner;
            entrant.rank = isWinner ? loserRank / 2 : loserRank;
        }
    }
}

// Needs the player's golfer in the cup, which Next checks first. The round is simulated on copies
// of the remaining golfers, and its results are then written back by id.
void PlayCupRound(MatchSchedule& schedule) {
    CelebrityMatch& cup = Cup();
    const Date now = TimeUtils::ServerDate();
    schedule.startDate = schedule.endDate = Date(DateTime(now).Midnight());
    // Must be read before EliminateLosers, to tell a defeat in this round from an earlier one.
    const bool wasEliminated = RoleInCup()->eliminated;
    std::vector<PlayerData> field;
    for (const auto& [id, player] : cup.players) {
        if (!player.eliminated) field.push_back(player);
    }
    const auto round = SimulateSideCompetitionRound(schedule, ConfMatchEnum::Celebrity, field);
    schedule.state = MatchState::END;
    // Must come before the wait is set below, because RemainingRounds counts from it.
    ++cup.finishSchedule;
    for (const auto& [id, player] : round->players) AddStats(cup.players[id].stats, player.stats);
    EliminateLosers(*round, schedule.matchRound);
    if (wasEliminated) return;  // already waiting for the end of the cup
    // After a defeat, a single wait covers all the rounds that the others still play. A golfer who
    // loses in round 2 waits two gaps. The rounds played meanwhile leave this time unchanged, as
    // PlayDueRounds works out from it what is due.
    cup.nextScheduleTime =
        now.AddSeconds(RoleInCup()->eliminated ? RemainingRounds() * kSecondsBetweenRounds : kSecondsBetweenRounds);
}
}  // namespace

std::vector<OpposingPairs> GetOpposingPairs(const OrderedMap<int, PlayerData>& field) {
    std::vector<const PlayerData*> players;
    for (const auto& [id, player] : field) players.push_back(&player);
    // Brings partners together, so each `matchIndex` must belong to exactly two golfers. As losers
    // drop out, the winner of pairs 1 and 2 comes to stand next to the winner of pairs 3 and 4.
    std::ranges::stable_sort(players, {}, &PlayerData::matchIndex);
    std::vector<OpposingPairs> meetings;
    // Takes two pairs at a time. Up to three golfers left at the end get no meeting.
    for (std::size_t i = 0; i + 3 < players.size(); i += 4) {
        meetings.push_back({players[i], players[i + 1], players[i + 2], players[i + 3]});
    }
    return meetings;
}

PairMatch::PairMatch(const OpposingPairs& meeting) {
    const auto addScores = [](const PlayerData& first, const PlayerData& second) {
        // Counts the holes that both partners have played, so a shorter list of strokes can't be
        // read past its end.
        std::vector<int> sum(std::min(first.holeStrokes.size(), second.holeStrokes.size()));
        for (std::size_t hole = 0; hole < sum.size(); ++hole) {
            sum[hole] = first.holeStrokes[hole] + second.holeStrokes[hole];
        }
        return sum;
    };
    const auto& [a1, a2, b1, b2] = meeting;
    result = MatchPlayResult(addScores(*a1, *a2), addScores(*b1, *b2));
    // Negative if pair A needed fewer strokes. With 140 against 142 it is -2, and pair A wins a
    // match that is level on holes.
    const int strokes = TotalStrokes(*a1) + TotalStrokes(*a2) - TotalStrokes(*b1) - TotalStrokes(*b2);
    isTeamAWin = result.lead != 0 ? result.lead > 0 : strokes <= 0;
}

namespace GameLogic {
// Everything else here expects a cup to exist, so this comes first. The callback runs once the cup
// is ready, which may be later than the return of this call.
void CelebrityTourManager::InitMatch(std::function<void()> callback) {
    CareerStep::RunWhenIdle([callback] {
        if (Cup().state == MatchState::END) {  // saved after its prize was claimed, before the next cup was created
            CreateCup(TimeUtils::ServerDate().AddSeconds(kSecondsBetweenCups));
        } else if (!IsCupPlayable()) {
            if (!Cup().schedules.empty()) GolfDebug::LogError("CelebrityTourManager , InitMatch , the cup is broken");
            CreateCup(TimeUtils::ServerDate());
        } else {
            ShortenExcessiveWaits();
        }
        callback();
    });
}

// ── the partner ──

int CelebrityTourManager::SelectTeammate(int teammateId) {
    CelebrityMatch& cup = Cup();
    if (GetCountdownType() == -1) {
        GolfDebug::LogError("赛事还未开始，不能选择队友");
        return 0;
    }
    if (RoleInCup() || !cup.players.contains(teammateId) || cup.finishSchedule > 0) return 0;
    const RandUtil::ScopedSeparateSources separateRandom;
    int partner = teammateId;
    const int chance = std::min(ConfConst::CELEBRITY_FAVOR_MAX_SUCCESS, GetPlayerFavor(teammateId));
    if (!Tovra::RandomUtils::PercentageResult(chance)) {
        XShakeBucket<int> candidates;
        for (const auto& [id, favor] : cup.playerFavor) {
            // Favour is also kept for celebrities of earlier cups, who must not be drawn. The one
            // who has just declined stays among the candidates.
            if (cup.players.contains(id)) candidates.AddItem(favor, id);
        }
        if (candidates.GetCount() == 0) {  // the golfer has no favour with any of them: draw from all
            for (const auto& [id, player] : cup.players) candidates.AddItem(1, id);
        }
        partner = candidates.GetOne();
        // Goes to a drawn partner. One who accepts the request gets no favour for it.
        AddFavor(partner, ConfConst::CELEBRITY_FAVOR_RANDOM_TEAM);
    }
    cup.players[partner].matchIndex = 1;
    // Added after the draw, so that the golfer can't be drawn as their own partner.
    cup.players[FastLink::RoleId()] = MakePlayer(FastLink::RoleId(), 0, 1);
    std::vector<int> remainingIds;
    for (const auto& [id, player] : cup.players) {
        if (player.matchIndex == 0) remainingIds.push_back(id);
    }
    Utility::Shuffle(remainingIds);
    // The 30 others fill pairs 2 to 16: positions 0 and 1 become pair 2, positions 28 and 29 pair
    // 16. Pair 1 is the player's.
    for (std::size_t i = 0; i < remainingIds.size(); ++i)
        cup.players[remainingIds[i]].matchIndex = static_cast<int>(i) / 2 + 2;
    SaveData(FastLink::RoleData());
    return partner;
}

// Replaces the partner for diamonds. It needs the partner from SelectTeammate and is possible
// until the first round is played. When it returns false, nothing has been paid or changed.
bool CelebrityTourManager::ForceSelectTeammate(int teammateId) {
    CelebrityMatch& cup = Cup();
    PlayerData* const requested = cup.players.Find(teammateId);
    PlayerData* const current = Teammate();
    const std::string& price = ConfConst::CELEBRITY_SPONSORSHIP_DIAMOND;
    if (!current || !requested || requested == RoleInCup() || requested == current || cup.finishSchedule > 0)
        return false;
    if (!Item().CheckDiamondEnough(price)) return false;
    const ScopedSave scopedSave;
    Item().ReduceDiamond(price, ItemChangeReason::CelebritySponsor, true);
    // Swapping keeps every pair at two golfers. If the requested celebrity was in pair 7, the
    // former partner takes that place. `current` still points to the former partner afterwards,
    // which the next line relies on.
    std::swap(current->matchIndex, requested->matchIndex);
    AddFavor(current->playerId, -ConfConst::CELEBRITY_FAVOR_RANDOM_TEAM);
    AddFavor(teammateId, ConfConst::CELEBRITY_FAVOR_DIRECT_TEAM);
    SaveData(FastLink::RoleData());
    return true;
}

// ── rounds ──

std::shared_ptr<MatchSchedule> CelebrityTourManager::Next() {
    if (!RoleInCup()) {
        GolfDebug::LogError("没有选择队友");
        return nullptr;
    }
    if (RemainingRounds() <= 0) return nullptr;
    const RandUtil::ScopedSeparateSources separateRandom;
    const ScopedSave scopedSave;
    // The number of finished rounds is also the index of the next one.
    const auto schedule = Cup().schedules[static_cast<std::size_t>(Cup().finishSchedule)];
    if (!RunAndLogMissingData("CelebrityTourManager , Next , round", schedule->matchRound,
                              [&] { PlayCupRound(*schedule); })) {
        return nullptr;
    }
    SaveData(FastLink::RoleData());
    SaveData(FastLink::GameData());
    return schedule;
}

// Catches up on the rounds that the others have played since the golfer was eliminated. Does
// nothing while the golfer is still in the cup, as their rounds are started one by one through
// Next.
void CelebrityTourManager::PlayDueRounds() {
    if (!IsPlayerEliminated()) return;
    // A gap that has begun still counts as a wait, hence the rounding up. With two rounds left,
    // gaps of 600 seconds and 480 seconds to go, 0.8 becomes 1, so one round is due. At 0 seconds,
    // all remaining rounds are.
    const auto remainingWaits = static_cast<int>(std::ceil(GetLeftTime() / kSecondsBetweenRounds));
    for (int dueRounds = std::clamp(RemainingRounds() - remainingWaits, 0, kRoundCount); dueRounds > 0; --dueRounds)
        Next();
}

// Returns nothing if the golfer isn't in the cup or rounds are still to be played. Otherwise it
// pays the prize and starts the wait for the next cup, so a second call finds no golfer in the
// field and pays nothing.
std::optional<CupResult> CelebrityTourManager::Settle() {
    PlayDueRounds();
    CelebrityMatch& cup = Cup();
    const PlayerData* const me = RoleInCup();
    if (!me || cup.state != MatchState::PLAYING || RemainingRounds() > 0) return std::nullopt;
    const ScopedSave scopedSave;
    // The result holds copies of the golfers, because CreateCup below clears the field. `me` and
    // `teammate` can't be used after that.
    CupResult result{.rank = me->rank};
    for (const auto& [id, player] : cup.players) {
        if (player.rank == 1) result.winners.push_back(player);
    }
    if (const auto* row = ConfigRowForRank<ConfCelebrityRankReward>(result.rank)) {
        result.items = Item().AddReward(row->Reward, ItemChangeReason::CelebrityReward, true);
    }
    if (const PlayerData* teammate = Teammate()) {
        result.teammate = *teammate;
        if (result.rank == 1) {
            AddFavor(teammate->playerId, ConfConst::CELEBRITY_FAVOR_CHAMPION);
            Achv().DoAchvUpdate(ConfAchvTriggerEnum::CELEBRITY_CHAMPION, 1, true);
            Achv().DoAchvUpdate(ConfAchvTriggerEnum::CELEBRITY_TEAM_CHAMPION, -teammate->playerId, true);
        }
        // Records outlive the cup, unlike the field that the rank and partner are read from.
        cup.recordDatas.push_back({teammate->playerId, result.rank, TimeUtils::ServerDate()});
    }
    cup.state = MatchState::END;
    CreateCup(TimeUtils::ServerDate().AddSeconds(kSecondsBetweenCups));
    SaveGolferAndAccount();
    return result;
}

// Returns the index of the drawn gift in the configured list, so that the caller can tell which
// one it was, or -1 if the progress isn't sufficient.
int CelebrityTourManager::ClaimShaftMasterReward() {
    if (!IsCanGetShaftGift()) {
        GolfDebug::LogError("杆具专精进度未满，不能领取奖励");
        return -1;
    }
    const RandUtil::ScopedSeparateSources separateRandom;
    const ScopedSave scopedSave;
    const auto gifts = RewardUtil::StrToRewardList(ConfConst::CELEBRITY_SHAFT_MASTER_REWARD);
    const int index = Utility::GetRandomInt(0, static_cast<int>(gifts.size()) - 1);
    Item().AddOneItem(gifts[static_cast<std::size_t>(index)], ItemChangeReason::CelebrityReward, false, true);
    // Progress beyond the required amount is lost.
    Cup().shaftMaster = 0;
    SaveData(FastLink::RoleData());
    return index;
}

// Ends both waits at once. For an eliminated golfer, this makes all remaining rounds due at the
// next PlayDueRounds.
void CelebrityTourManager::ClearMatchCD() { Cup().startDate = Cup().nextScheduleTime = TimeUtils::ServerDate(); }

// ── queries ──

std::shared_ptr<MatchSchedule> CelebrityTourManager::GetNowSchedule() {
    const auto& rounds = Cup().schedules;
    if (rounds.empty()) return nullptr;
    // Stays on the last round when all are finished: with four of four played, the index is 3.
    return rounds[std::min(static_cast<std::size_t>(Cup().finishSchedule), rounds.size() - 1)];
}

std::vector<PlayerData> CelebrityTourManager::GetPlayerDataList() {
    std::vector<PlayerData> players;
    for (const auto& [id, player] : Cup().players) players.push_back(player);
    return players;
}

int CelebrityTourManager::GetCountdownType() {
    const Date now = TimeUtils::ServerDate();
    // -1 means that the cup hasn't started, -2 that the next round or the end of the cup is
    // awaited, and 0 that there is no wait. The start is checked first, so it takes precedence if
    // both times lie ahead.
    return now < Cup().startDate ? -1 : now < Cup().nextScheduleTime ? -2 : 0;
}

double CelebrityTourManager::GetLeftTime() {
    const int type = GetCountdownType();
    return type == 0
               ? 0
               : ((type == -1 ? Cup().startDate : Cup().nextScheduleTime) - TimeUtils::ServerDate()).TotalSeconds();
}

bool CelebrityTourManager::IsInviteUnlockByShaft() {
    const auto clubs = FastLink::GameData().golfShaft.EquipedShaft();
    return std::all_of(clubs.begin(), clubs.end(), [](const auto& club) {
        return club.value->starCount2 >= ConfConst::CELEBRITY_JION_SHAFT_LEVEL;
    });
}

bool CelebrityTourManager::IsInviteUnlockByAbility() {
    return std::ranges::all_of(ConfTable<ConfAbility>().GetList(), [](const ConfAbility& row) {
        const UserAbility* ability = Ability().GetAbility(row.Id);
        // An ability that the golfer doesn't have counts as too low.
        return ability && ability->Level >= ConfConst::CELEBRITY_JION_ABILITY_LEVEL;
    });
}

std::optional<PlayerData> CelebrityTourManager::GetPlayerData(int playerId) {
    const PlayerData* player = Cup().players.Find(playerId);
    return player ? std::optional(*player) : std::nullopt;
}

std::optional<PlayerData> CelebrityTourManager::GetTeammatePlayerData() {
    const PlayerData* player = Teammate();
    return player ? std::optional(*player) : std::nullopt;
}

int CelebrityTourManager::GetPlayerFavor(int playerId) { return Cup().playerFavor.Get(playerId); }
bool CelebrityTourManager::IsTeammateSelected() { return RoleInCup() != nullptr; }
bool CelebrityTourManager::IsPlayerEliminated() { return RoleInCup() && RoleInCup()->eliminated; }
bool CelebrityTourManager::IsCanGetFightReward() {
    return RoleInCup() && Cup().state == MatchState::PLAYING &&
           (RemainingRounds() == 0 || (IsPlayerEliminated() && GetCountdownType() == 0));
}
int CelebrityTourManager::GetFinishSchedule() { return Cup().finishSchedule; }
int CelebrityTourManager::GetSchedulesCount() { return static_cast<int>(Cup().schedules.size()); }
std::vector<CelebrityRecordData> CelebrityTourManager::GetRecordDataList() { return Cup().recordDatas; }
bool CelebrityTourManager::IsCanGetShaftGift() {
    return Cup().shaftMaster >= ConfConst::CELEBRITY_SHAFT_MASTER_PROGRESS;
}
float CelebrityTourManager::GetShaftGiftFillAmount() {
    // The cast keeps this from being a division of whole numbers. The result exceeds 1 if the
    // progress is beyond the goal.
    return static_cast<float>(Cup().shaftMaster) / ConfConst::CELEBRITY_SHAFT_MASTER_PROGRESS;
}
}  // namespace GameLogic
