// How screens read one played round (VOBattleData) and one event of a season (VOScheduleData). Both share ownership of
// the career's record and never change it; they find the table rows that belong to it, and the orders that screens
// need. A missing row, golfer or team is logged and given as null.
#pragma once

#include <array>
#include <memory>
#include <utility>
#include <vector>

#include "data/save/CareerModel.h"
#include "facade/UIDataManager.h"

struct ConfCourse;
struct ConfMatch;
struct ConfSchedule;
struct ConfScheduleStage;
enum class MatchParticipantType;

class VOBattleData {
public:
    explicit VOBattleData(std::shared_ptr<BattleData> battleData) : battle_(std::move(battleData)) {}
    void UpdateData(std::shared_ptr<BattleData> battleData) { battle_ = std::move(battleData); }

    ConfMatchEnum MatchId() const { return battle_->matchId; }
    int ScheduleId() const { return battle_->scheduleId; }
    ::Date Date() const { return battle_->date; }
    int Round() const { return battle_->round; }  // within the event
    int Viewer() const { return battle_->viewer; }
    OrderedMap<int, PlayerData>& Players() const { return battle_->players; }
    OrderedMap<int, TeamData>& Teams() const { return battle_->teams; }
    int PlayersSum() const { return static_cast<int>(battle_->players.size()); }
    bool HasPlayer() const;  // the user's golfer is in it
    float WindSpeed() const { return battle_->windSpeed; }
    int WindDirection() const { return battle_->windDirection; }
    float Temperature() const { return battle_->temperature; }

    // Null when there is no such row; the last three need the first.
    const ::ConfSchedule* ConfSchedule() const;
    const ::ConfCourse* ConfCourse() const;
    const ::ConfScheduleStage* ConfScheduleStage() const;
    const ::ConfMatch* ConfMatch() const;
    bool IsPlayerBattle() const;  // golfers play for themselves, not for teams

    PlayerData* GetPlayerData(int playerId) const;
    TeamData* GetTeamData(int teamId) const;
    int GetPlayerBattleStatus(int playerId, MatchDataId matchDataId) const;  // 0 when missing
    int GetTeamBattleStatus(int teamId, MatchDataId matchDataId) const;
    // By the place that the round gave them; equal places keep the round's order.
    std::vector<std::pair<int, PlayerData*>> GetRankOrderPalyerDataList() const;
    std::vector<std::pair<int, TeamData*>> GetRankOrderTeamDataList() const;
    std::vector<TeamData*> GetTeamDatasOrderByMatchIndex() const;
    // The user's team and its opponent: blue is the one that stands first in the pairing. Empty when not paired.
    VOBlueAndRedData<TeamData*> GetMyAttackTeams() const;

    // Drawn anew at each call: ask once and keep the answer.
    int GetBestDrive(int playerId) const;
    float GetFairwayRate(int playerId) const;
    int GetPerfectGreen(int playerId) const;
    std::array<float, 2> CalculateTeamScore(const TeamData& a, const TeamData& b) const;  // duels won

private:
    std::shared_ptr<BattleData> battle_;
};

// Without an event all of it gives 0, null or an empty list.
class VOScheduleData {
public:
    VOScheduleData() = default;
    VOScheduleData(std::shared_ptr<MatchSchedule> schedule, std::shared_ptr<BattleData> myBattleData) {
        UpdateData(std::move(schedule), std::move(myBattleData));
    }
    // Without a round the one from before stays.
    void UpdateData(std::shared_ptr<MatchSchedule> schedule, std::shared_ptr<BattleData> myBattleData);

    MatchSchedule* Schedule() const { return schedule_.get(); }
    int ScheduleId() const { return schedule_ ? schedule_->scheduleId : 0; }
    int Group() const { return schedule_ ? schedule_->group : 0; }
    MatchState State() const { return schedule_ ? schedule_->state : MatchState::NONE; }
    Date StartDate() const { return schedule_ ? schedule_->startDate : Date(); }
    Date EndDate() const { return schedule_ ? schedule_->endDate : Date(); }
    int Round() const { return schedule_ ? schedule_->matchRound : 0; }  // the event's present one
    std::vector<std::shared_ptr<BattleData>> BattleDatas() const;        // played so far
    BattleData* PlayoffBattleData() const { return schedule_ ? schedule_->playoffBattleData.get() : nullptr; }

    bool IsEmptySchedule() const { return !ConfSchedule(); }  // no event, or one without a row
    const ::ConfSchedule* ConfSchedule() const;
    const ::ConfCourse* ConfCourse() const;
    const ::ConfScheduleStage* ConfScheduleStage() const;
    ConfScheduleTypeEnum ScheduleType() const;  // 0 when empty, as the next
    MatchParticipantType Participant() const;
    BattleWeather Weather() const;  // of its current day

    const VOBattleData* MyBattleData() const { return myVOBattleData_.get(); }  // null until a round was given

    // Over all rounds, best first.
    std::vector<PlayerData> GetPlayerStrokesRanks() const;
    std::vector<TeamData> GetTeamPointRanks() const;
    std::vector<TeamData> GetTeamTotalRanks() const;

private:
    std::shared_ptr<MatchSchedule> schedule_;
    std::shared_ptr<VOBattleData> myVOBattleData_;
};
