// View data of the career home's tabs, and of the screens for club upgrades and past years. VOMainUIData keeps the next
// tournament as it was at the last UpdateData; almost all else is read from the career at each call.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "career/flow/PromptData.h"
#include "career/flow/VOScheduleData.h"
#include "core/IScreenProperties.h"
#include "core/OrderedMap.h"

struct GolfShaftData;
struct SpecialTrainData;
struct YearMatchData;

// MainUI
struct VOMainUIData : IScreenProperties {
    VOMainUIData() = default;  // no next tournament
    explicit VOMainUIData(bool isEnter) {
        static_cast<void>(isEnter);
        UpdateData();
    }
    void UpdateData();

    ConfMatchEnum MatchId() const;  // of the next tournament, else the golfer's college or tier
    std::string PlayerName() const;
    std::string ClubName() const;
    std::string ClubIcon() const;
    ConfCountryEnum MyConfCountryEnum() const;
    std::string CountryName() const;
    std::string MatchName() const;  // of the stage, else of the competition
    int Status() const;
    PlayerStateType playerStateType() const { return ToPlayerState(Status()); }
    int WorldRank() const;
    int Points() const;
    int Rank() const;  // in the season; in college the team's rank; 0: none
    const char* RankNameKey() const;
    int Energy() const;
    float EnergyFillAmount() const;
    int EnergyPercent() const;  // rounded down
    std::string WorldMessage() const;
    std::vector<MessageBase*> MessageList() const;  // at least 6; null for an empty row

    const VOScheduleData& MatchSchedule() const { return matchSchedule_; }
    float WindSpeed() const { return weather_.windSpeed; }
    float Temp() const { return weather_.temp; }
    int WindAngle() const { return weather_.windDirection; }
    // The player's team (blue) and its next opponent in the college playoffs (red); null unless the next tournament is
    // for teams. In the regular season, where all teams of an area meet, the opponent means nothing.
    VOBlueAndRedData<const TeamData*> BattleTeamData() const { return {blue_.get(), red_.get()}; }
    std::string BlueTeamName() const;
    std::string RedTeamName() const;

private:
    VOScheduleData matchSchedule_;
    BattleWeather weather_;
    std::shared_ptr<const TeamData> blue_, red_;
};

// UserUI
struct VOUserUIData : IScreenProperties {
    OrderedMap<int, GolfShaftData*> EquipedShaft() const;          // by club type
    const OrderedMap<int, GolfShaftData>& UnequipedShaft() const;  // every club owned, the equipped ones too
    std::vector<GolfShaftData*> GetEquipGolfShaftDatas() const;
    int Prestige() const;
    std::int64_t Fund() const;
    std::int64_t WeeklyExpenses() const;
    ConfMatchEnum MatchId() const;
    int Rank() const;  // as on the home
    const char* RankNameKey() const;
    int Points() const;
    int WordRank() const;
    UserAbility* GetAbility(ConfAbilityEnum abilityEnum) const;
    std::string GetPrestigeLevelName(int fans) const;
    float GetPrestigeFillAmount(int fans) const;  // above 1 past the last level
    std::string GetMatchName(ConfMatchEnum matchId) const;
};

// TrainUI
struct VOTrainUIData : IScreenProperties {
    ConfPlayStyleEnum Style() const;
    Date GameToday() const;
    int TalentFreePoint() const;
    SpecialTrainData* TrainingSpecialData() const;  // null: none under way
};

// GolfShaftUpgradeUI
struct VOGolfShaftUpgradeData : IScreenProperties {
    explicit VOGolfShaftUpgradeData(ConfGolfShaftEnum shaftEnum = ConfGolfShaftEnum::Driver) : ShaftEnum(shaftEnum) {}
    ConfGolfShaftEnum ShaftEnum;
    OrderedMap<int, GolfShaftData*> EquipGolfShaft() const;
};

// UserRecordUI: a calendar year in one competition, as the golfer's log holds it.
struct VOUserRecordItemData {
    ::ConfMatchTypeEnum ConfMatchTypeEnum{};
    ::ConfMatchEnum ConfMatchEnum{};
    int SeasonYearForm = 0, SeasonYearTo = 0;
    std::shared_ptr<const YearMatchData> season;  // keeps the golfer's record alive, too

    int FightCount() const { return Count(MatchDataId::MATCH_COUNT); }
    int WinCount() const { return Count(MatchDataId::CHAMPION_COUNT); }
    int Rank() const;  // in the season that ended that year; for majors and the like, in their tournament; 0: none
    std::string WinSide() const;  // the winners of a finished nations cup, "US" or "INT"; otherwise empty
    int Line3Data1() const { return Count(MatchDataId::HOLE_IN_ONE); }
    int Line3Data2() const { return Count(MatchDataId::ALBATROSS); }
    int Line3Data3() const { return Count(MatchDataId::EAGLE); }
    int Line3Data4() const { return Count(MatchDataId::BIRDIE); }
    float Line4Data1() const { return Average(MatchDataId::DRIVE_DISTANCE, MatchDataId::HOLES); }
    float Line4Data2() const { return Average(MatchDataId::GIR, MatchDataId::HOLES); }        // greens in regulation
    float Line4Data3() const { return Average(MatchDataId::GIR_PUTTING, MatchDataId::GIR); }  // putts on such a green

private:
    int Count(MatchDataId id) const;
    float Average(MatchDataId sum, MatchDataId of) const;
};
struct VOUserRecordSeasonData {
    std::vector<std::shared_ptr<VOUserRecordItemData>> List;
};
