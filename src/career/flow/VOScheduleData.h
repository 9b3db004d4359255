// How screens read a played round (VOBattleData) and a tournament (VOScheduleData). Both refer to the career's own
// records instead of copies, look up their table rows, and sort golfers and teams as screens need them. Missing rows,
// golfers and teams are returned as null. VOBattleData also logs them, VOScheduleData only a missing ConfScheduleStage.
#pragma once

#include <array>
#include <memory>
#include <utility>
#include <vector>

#include "career/flow/VOBlueAndRedData.h"
#include "data/conf/ConfEnumTypes.h"
#include "data/save/CareerModel.h"

struct ConfCourse;
struct ConfMatch;
struct ConfSchedule;
struct ConfScheduleStage;

class VOBattleData {
public:
    explicit VOBattleData(std::shared_ptr<BattleData> battleData) : battle_(std::move(battleData)) {}
    void UpdateData(std::shared_ptr<BattleData> battleData) { battle_ = std::move(battleData); }

    ConfMatchEnum MatchId() const { return battle_->matchId; }
    int ScheduleId() const { return battle_->scheduleId; }
    ::Date Date() const { return battle_->date; }
    int Round() const { return battle_->round; }  // within the tournament, from 1
    int Viewer() const { return battle_->viewer; }
    OrderedMap<int, PlayerData>& Players() const { return battle_->players; }
    OrderedMap<int, TeamData>& Teams() const { return battle_->teams; }
    int PlayersSum() const { return static_cast<int>(battle_->players.size()); }
    bool HasPlayer() const;  // true when the player's golfer is in the round
    float WindSpeed() const { return battle_->windSpeed; }
    int WindDirection() const { return battle_->windDirection; }
    float Temperature() const { return battle_->temperature; }

    // Each of these returns null when its table row is missing, or that of ConfSchedule, which refers to the others.
    const ::ConfSchedule* ConfSchedule() const;
    const ::ConfCourse* ConfCourse() const;
    const ::ConfScheduleStage* ConfScheduleStage() const;
    const ::ConfMatch* ConfMatch() const;
    bool IsPlayerBattle() const;  // true when golfers play for themselves, not for teams

    PlayerData* GetPlayerData(int playerId) const;
    TeamData* GetTeamData(int teamId) const;
    int GetPlayerBattleStatus(int playerId, MatchDataId matchDataId) const;  // 0 when missing
    int GetTeamBattleStatus(int teamId, MatchDataId matchDataId) const;
    // Sorted by the rank in this round; golfers with equal ranks keep the round's order.
    std::vector<std::pair<int, PlayerData*>> GetRankOrderPalyerDataList() const;
    std::vector<std::pair<int, TeamData*>> GetRankOrderTeamDataList() const;
    std::vector<TeamData*> GetTeamDatasOrderByMatchIndex() const;
    // The player's team and its opponent; blue is the first of the two in the pairing. Both are null without an
    // opponent.
    VOBlueAndRedData<TeamData*> GetMyAttackTeams() const;

    // GetBestDrive and GetFairwayRate are partly random and differ at each call: call them once and keep the result.
    int GetBestDrive(int playerId) const;
    float GetFairwayRate(int playerId) const;
    int GetPerfectGreen(int playerId) const;
    // Duels won by each team; a level duel counts half. When the teams are level, one such duel, if there is any, gets
    // a random winner: that changes the round's record.
    std::array<float, 2> CalculateTeamScore(const TeamData& a, const TeamData& b);

private:
    std::shared_ptr<BattleData> battle_;
};

// Can exist without a tournament. Then IsEmptySchedule returns true, and all but MyBattleData is 0, null or empty.
class VOScheduleData {
public:
    VOScheduleData() = default;
    VOScheduleData(std::shared_ptr<MatchSchedule> schedule, std::shared_ptr<BattleData> myBattleData) {
        UpdateData(std::move(schedule), std::move(myBattleData));
    }
    // If `myBattleData` is null, the previous round is kept.
    void UpdateData(std::shared_ptr<MatchSchedule> schedule, std::shared_ptr<BattleData> myBattleData);

    MatchSchedule* Schedule() const { return schedule_.get(); }
    int ScheduleId() const { return schedule_ ? schedule_->scheduleId : 0; }
    int Group() const { return schedule_ ? schedule_->group : 0; }
    MatchState State() const { return schedule_ ? schedule_->state : MatchState::NONE; }
    Date StartDate() const { return schedule_ ? schedule_->startDate : Date(); }
    Date EndDate() const { return schedule_ ? schedule_->endDate : Date(); }
    int Round() const { return schedule_ ? schedule_->matchRound : 0; }  // the tournament's number in the season
    std::vector<std::shared_ptr<BattleData>> BattleDatas() const;        // rounds played so far
    BattleData* PlayoffBattleData() const { return schedule_ ? schedule_->playoffBattleData.get() : nullptr; }

    bool IsEmptySchedule() const { return !ConfSchedule(); }  // true also when the table row is missing
    const ::ConfSchedule* ConfSchedule() const;
    const ::ConfCourse* ConfCourse() const;
    const ::ConfScheduleStage* ConfScheduleStage() const;
    ConfScheduleTypeEnum ScheduleType() const;
    MatchParticipantType Participant() const;
    BattleWeather Weather() const;  // weather of the tournament's next round

    const VOBattleData* MyBattleData() const { return myVOBattleData_.get(); }  // null until a round is given

    // Over all rounds, best first.
    std::vector<PlayerData> GetPlayerStrokesRanks() const;
    std::vector<TeamData> GetTeamPointRanks() const;
    std::vector<TeamData> GetTeamTotalRanks() const;

private:
    std::shared_ptr<MatchSchedule> schedule_;
    std::shared_ptr<VOBattleData> myVOBattleData_;
};
