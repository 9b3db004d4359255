// The kinds of day results that the simulation stores. After a career step the screens query them by event id and kind.
// They hold copies or shared pointers, because a later day of the same step may delete the season.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/conf/ConfEnumTypes.h"
#include "data/save/Role.h"
#include "facade/DayResults.h"

class TextEventResult : public EventResult {
public:
    using EventResult::EventResult;
    std::string ToString() const override;
};

class SeasonStartResult : public EventResult {
public:
    SeasonStartResult(ConfEventEnum eventId, ConfMatchEnum matchId, int stage)
        : EventResult(eventId), MatchId(matchId), Stage(stage) {}
    ConfMatchEnum MatchId;
    int Stage;
    std::string ToString() const override;
};

class HonorResult : public EventResult {
public:
    HonorResult(ConfEventEnum eventId, ConfHonorEnum honorId) : EventResult(eventId), HonorId(honorId) {}
    ConfHonorEnum HonorId;
    std::string ToString() const override;
};

class SeasonEndResult : public EventResult {
public:
    SeasonEndResult(ConfEventEnum eventId, ConfMatchEnum matchId, int stage, bool playingMatch)
        : EventResult(eventId), MatchId(matchId), Stage(stage), PlayingMatch(playingMatch) {}
    ConfMatchEnum MatchId;
    int Stage;
    bool PlayingMatch;  // whether the player's golfer was in the season
    std::string ToString() const override;
};

// The golfer who was chosen as the best or the worst of a season, and the candidates that they were drawn from.
class SeasonSingleResult : public EventResult {
public:
    SeasonSingleResult(ConfEventEnum eventId, ConfMatchEnum matchId, PlayerData player,
                       std::vector<PlayerData> candidates)
        : EventResult(eventId), MatchId(matchId), Player(std::move(player)), Candidates(std::move(candidates)) {}
    ConfMatchEnum MatchId;
    PlayerData Player;
    std::vector<PlayerData> Candidates;
    std::string ToString() const override;
};

class HofResult : public EventResult {
public:
    HofResult(ConfEventEnum eventId, std::vector<int> currentPlayers, OrderedMap<int, std::vector<int>> previousPlayers)
        : EventResult(eventId),
          CurrentPlayers(std::move(currentPlayers)),
          PreviousPlayers(std::move(previousPlayers)) {}
    std::vector<int> CurrentPlayers;
    OrderedMap<int, std::vector<int>> PreviousPlayers;  // by year; this year's golfers are included
    std::string ToString() const override;
};

class DraftSignUpResult : public EventResult {
public:
    DraftSignUpResult(ConfEventEnum eventId, ConfMatchEnum matchId, int minAge, int rank)
        : EventResult(eventId), MatchId(matchId), MinAge(minAge), Rank(rank) {}
    ConfMatchEnum MatchId;
    int MinAge, Rank;
    std::string ToString() const override;
};

class DraftResult : public EventResult {
public:
    DraftResult(ConfEventEnum eventId, ConfMatchEnum matchId, std::vector<PlayerData> playerRanks, int selectCount,
                std::shared_ptr<MatchSchedule> scheduleData)
        : EventResult(eventId),
          MatchId(matchId),
          PlayerRanks(std::move(playerRanks)),
          SelectCount(selectCount),
          ScheduleData(std::move(scheduleData)) {}
    ConfMatchEnum MatchId;
    std::vector<PlayerData> PlayerRanks;
    int SelectCount;  // golfers who move up
    std::shared_ptr<MatchSchedule> ScheduleData;
    std::string ToString() const override;
};

class RetireResult : public EventResult {
public:
    using EventResult::EventResult;
    std::string ToString() const override;
};

class MatchInviteResult : public EventResult {
public:
    MatchInviteResult(ConfEventEnum eventId, ConfMatchEnum matchId, std::vector<int> eligibilities)
        : EventResult(eventId), MatchId(matchId), Eligibilities(std::move(eligibilities)) {}
    ConfMatchEnum MatchId;
    std::vector<int> Eligibilities;  // entry rules that the player's golfer met; empty: not invited
    std::string ToString() const override;
};

class UserChooseResult : public EventResult {
public:
    UserChooseResult(ConfEventEnum eventId, int gameEventUserId)
        : EventResult(eventId), GameEventUserId(gameEventUserId) {}
    int GameEventUserId;
    std::string ToString() const override;
};

class GiftSaleStrategyResult : public EventResult {
public:
    GiftSaleStrategyResult(ConfEventEnum eventId, ConfTriggerShopTypeEnum shopType)
        : EventResult(eventId), ShopType(shopType) {}
    ConfTriggerShopTypeEnum ShopType;
    std::string ToString() const override;
};

// The experience and talent points that the player's golfer gained in a round.
struct BattleExp {
    double ScoreRate = 0;  // bonus for the score, up to 0.5
    double MedalRate = 0;  // bonus of the lucky ball
    int BaseExp = 0;
    double CoachRate = 0;  // bonus of the mental coach
    int Exp = 0;
    int TalentPoint = 0;
};

// A round that was played. The career step ends after this day if the player's golfer was in the round.
class BattleResult : public EventResult {
public:
    BattleResult(std::shared_ptr<MatchSchedule> scheduleData, std::shared_ptr<::BattleData> battleData, int injureType,
                 const ::BattleExp& battleExp);
    std::shared_ptr<MatchSchedule> ScheduleData;
    std::shared_ptr<::BattleData> battleData;
    int InjureType;
    ::BattleExp battleExp;
    std::string ToString() const override;
};

class TargetPublishResult : public EventResult {
public:
    TargetPublishResult(ConfEventEnum eventId, const ::TargetData& target) : EventResult(eventId), targetData(target) {}
    ::TargetData targetData;
    std::string ToString() const override;
};

// The outcome of a season's target: `targetData.targetAchieve` is true if it was met.
class TargetAchieveResult : public EventResult {
public:
    TargetAchieveResult(ConfEventEnum eventId, const ::TargetData& target) : EventResult(eventId), targetData(target) {}
    ::TargetData targetData;
    std::string ToString() const override;
};

// An event without rules of its own: only a name and a picture.
class EventInfoResult : public EventResult {
public:
    EventInfoResult(ConfEventEnum eventId, std::string name, std::string pic)
        : EventResult(eventId), Name(std::move(name)), Pic(std::move(pic)) {}
    std::string Name, Pic;
    std::string ToString() const override;
};
