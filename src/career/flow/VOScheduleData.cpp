/*
 * Answers questions about a round or a tournament by following ids from the career's record into
 * the configuration tables: first the schedule row, then the course, stage or competition that it
 * names. Rows are looked up again at each call, so a record set by UpdateData counts at once.
 * VOBattleData dereferences its round without a check and must be given one, while VOScheduleData
 * copes with a null tournament. Golfers and teams of a round come back as pointers into the
 * record, so writing through them changes the career; the tournament's rankings come back as lists
 * by value.
 */
#include "career/flow/VOScheduleData.h"

#include <algorithm>

#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "career/sim/Schedules.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"

namespace {
// The key is the competition together with the stage, so a stage number alone does not identify a
// row.
const ConfScheduleStage* FindStageRow(const ConfSchedule& schedule) {
    const auto* stage = ConfTable<ConfScheduleStage>().GetByIDS({schedule.MatchId, schedule.Stage});
    if (!stage) {
        GolfDebug::LogError("ScheduleStage not found,MatchId = ", static_cast<int>(schedule.MatchId),
                            "Stage = ", schedule.Stage);
    }
    return stage;
}

// `warning` is the text logged in front of the id. The result points at the entry inside
// `entrants`, not at a copy.
template <class Entrant>
Entrant* FindOrWarn(OrderedMap<int, Entrant>& entrants, int id, const char* warning, const VOBattleData& round) {
    Entrant* entrant = entrants.Find(id);
    if (!entrant) {
        GolfDebug::LogWarning(warning, id, "matchId = ", round.MatchId(), "scheduleId = ", round.ScheduleId());
    }
    return entrant;
}

// The first value of each pair is the rank, not the id. Only that value is compared, so ranks 2,
// 1, 2 become 1, 2, 2 with the two equal entrants in their former order.
template <class Entrant>
std::vector<std::pair<int, Entrant*>> SortedByRank(OrderedMap<int, Entrant>& entrants) {
    std::vector<std::pair<int, Entrant*>> list;
    // The loop must bind by reference, since the stored addresses have to outlive it and point
    // into the record.
    for (auto& [id, entrant] : entrants) list.emplace_back(entrant.rank, &entrant);
    std::ranges::stable_sort(list, {}, &std::pair<int, Entrant*>::first);
    return list;
}
}  // namespace

// ── a round ──

bool VOBattleData::HasPlayer() const { return ::HasPlayer(*battle_); }

const ConfSchedule* VOBattleData::ConfSchedule() const {
    // Inside the class, ConfSchedule names this method, so the table's type needs the leading
    // "::". The same holds for the other lookups.
    const auto* row = ConfTable<::ConfSchedule>().GetByID(ScheduleId());
    if (!row) GolfDebug::LogWarning("Schedule not found,scheduleId = ", ScheduleId());
    return row;
}

const ConfCourse* VOBattleData::ConfCourse() const {
    const auto* schedule = ConfSchedule();
    // No message is needed here, because ConfSchedule() has already logged the missing row.
    if (!schedule) return nullptr;
    const auto* row = ConfTable<::ConfCourse>().GetByID(schedule->Courses);
    if (!row) GolfDebug::LogWarning("Course not found,Schedule.Courses = ", schedule->Courses);
    return row;
}

const ConfScheduleStage* VOBattleData::ConfScheduleStage() const {
    const auto* schedule = ConfSchedule();
    return schedule ? FindStageRow(*schedule) : nullptr;
}

const ConfMatch* VOBattleData::ConfMatch() const {
    const auto* schedule = ConfSchedule();
    if (!schedule) return nullptr;
    const auto* row = ConfTable<::ConfMatch>().GetByID(schedule->MatchId);
    if (!row) GolfDebug::LogError("ConfMatch not found,MatchId = ", static_cast<int>(schedule->MatchId));
    return row;
}

// A missing schedule row also gives false, so false alone does not prove that teams are playing.
bool VOBattleData::IsPlayerBattle() const {
    const auto* schedule = ConfSchedule();
    return schedule && schedule->Participant == MatchParticipantType::PLAYER;
}

PlayerData* VOBattleData::GetPlayerData(int playerId) const {
    return FindOrWarn(battle_->players, playerId, "PlayerData not found,playerId = ", *this);
}

TeamData* VOBattleData::GetTeamData(int teamId) const {
    return FindOrWarn(battle_->teams, teamId, "TeamData not found,teamId = ", *this);
}

// A result of 0 can be the recorded value or mean that the golfer is missing; only the second case
// logs a warning.
int VOBattleData::GetPlayerBattleStatus(int playerId, MatchDataId matchDataId) const {
    const PlayerData* player = GetPlayerData(playerId);
    return player ? GetMatchData(player->stats, matchDataId) : 0;
}

int VOBattleData::GetTeamBattleStatus(int teamId, MatchDataId matchDataId) const {
    const TeamData* team = GetTeamData(teamId);
    return team ? GetMatchData(team->stats, matchDataId) : 0;
}

std::vector<std::pair<int, PlayerData*>> VOBattleData::GetRankOrderPalyerDataList() const {
    return SortedByRank(battle_->players);
}

std::vector<std::pair<int, TeamData*>> VOBattleData::GetRankOrderTeamDataList() const {
    return SortedByRank(battle_->teams);
}

std::vector<TeamData*> VOBattleData::GetTeamDatasOrderByMatchIndex() const {
    std::vector<TeamData*> teams;
    for (auto& [id, team] : battle_->teams) teams.push_back(&team);
    std::ranges::stable_sort(teams, {}, &TeamData::matchIndex);
    return teams;
}

VOBlueAndRedData<TeamData*> VOBattleData::GetMyAttackTeams() const {
    const auto teams = GetTeamDatasOrderByMatchIndex();
    // Opponents are neighbours in the order of matchIndex: positions 0 and 1, then 2 and 3. If the
    // player's team is at position 3, the step with i = 2 returns position 2 as blue and 3 as red.
    // With five teams the loop ends before the last one, which has no opponent.
    for (std::size_t i = 0; i + 1 < teams.size(); i += 2) {
        if (IsMe(*teams[i]) || IsMe(*teams[i + 1])) return {teams[i], teams[i + 1]};
    }
    GolfDebug::LogWarning("MyAttackTeams not found,clubId = ", FastLink::RoleMiniData().clubId, "matchId = ", MatchId(),
                          "scheduleId = ", ScheduleId());
    return {};
}

int VOBattleData::GetBestDrive(int playerId) const { return ::GetBestDrive(*battle_, playerId); }
float VOBattleData::GetFairwayRate(int playerId) const { return ::GetFairwayRate(*battle_, playerId); }
int VOBattleData::GetPerfectGreen(int playerId) const { return ::GetPerfectGreen(*battle_, playerId); }

std::array<float, 2> VOBattleData::CalculateTeamScore(const TeamData& a, const TeamData& b) {
    return BattleUtils::CalculateTeamScore(*battle_, a, b);
}

// ── a tournament ──

void VOScheduleData::UpdateData(std::shared_ptr<MatchSchedule> schedule, std::shared_ptr<BattleData> myBattleData) {
    // A null tournament replaces the old one, whereas a null round does not, so MyBattleData can
    // still return a round after the tournament is gone. A new round gets a new VOBattleData, so
    // don't keep the raw pointer from MyBattleData across this call.
    schedule_ = std::move(schedule);
    if (myBattleData) myVOBattleData_ = std::make_shared<VOBattleData>(std::move(myBattleData));
}

// The list is a copy but shares its rounds: rounds added to the tournament later don't show up in
// it, while changes to a listed round do.
std::vector<std::shared_ptr<BattleData>> VOScheduleData::BattleDatas() const {
    if (!schedule_) return {};
    return schedule_->battleDatas;
}

// Null is an ordinary answer here, on which IsEmptySchedule relies, so nothing is logged.
const ConfSchedule* VOScheduleData::ConfSchedule() const {
    return schedule_ ? ConfTable<::ConfSchedule>().GetByID(schedule_->scheduleId) : nullptr;
}

const ConfCourse* VOScheduleData::ConfCourse() const {
    const auto* schedule = ConfSchedule();
    return schedule ? ConfTable<::ConfCourse>().GetByID(schedule->Courses) : nullptr;
}

const ConfScheduleStage* VOScheduleData::ConfScheduleStage() const {
    const auto* schedule = ConfSchedule();
    return schedule ? FindStageRow(*schedule) : nullptr;
}

// Without a row this returns the enum's zero value, which looks like any other result;
// IsEmptySchedule tells the two apart.
ConfScheduleTypeEnum VOScheduleData::ScheduleType() const {
    const auto* schedule = ConfSchedule();
    return schedule ? schedule->ScheduleType : ConfScheduleTypeEnum{};
}

MatchParticipantType VOScheduleData::Participant() const {
    const auto* schedule = ConfSchedule();
    return schedule ? schedule->Participant : MatchParticipantType{};
}

BattleWeather VOScheduleData::Weather() const { return schedule_ ? ::Weather(*schedule_) : BattleWeather(); }

namespace {
// Callers have to write out Entrant, because it can't be deduced from a lambda. The lambdas must
// capture nothing, or they would not convert to the function pointer.
template <class Entrant>
std::vector<Entrant> RanksOrEmpty(const MatchSchedule* schedule,
                                  std::vector<Entrant> (*getRanks)(const MatchSchedule&)) {
    if (schedule) return getRanks(*schedule);
    GolfDebug::LogWarning("schedule is null");
    return {};
}
}  // namespace

// The lambda supplies the second argument, for which the pointer's type has no room.
std::vector<PlayerData> VOScheduleData::GetPlayerStrokesRanks() const {
    return RanksOrEmpty<PlayerData>(schedule_.get(),
                                    [](const auto& schedule) { return GetPlayerTotalRanks(schedule, 0); });
}

// The leading "::" reaches the free function, which this method's own name hides.
std::vector<TeamData> VOScheduleData::GetTeamPointRanks() const {
    return RanksOrEmpty<TeamData>(schedule_.get(), [](const auto& schedule) { return ::GetTeamPointRanks(schedule); });
}

std::vector<TeamData> VOScheduleData::GetTeamTotalRanks() const {
    return RanksOrEmpty<TeamData>(schedule_.get(),
                                  [](const auto& schedule) { return ::GetTeamTotalRanks(schedule, 0); });
}
