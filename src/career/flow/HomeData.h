// View data for the tabs of the career's home page, and for the screens of club upgrades and past years. VOMainUIData
// keeps the next tournament as it was at the last UpdateData; almost everything else is read from the career at each
// call.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "career/flow/PromptData.h"
#include "career/flow/VOScheduleData.h"
#include "core/IScreenProperties.h"
#include "core/OrderedMap.h"
#include "data/conf/ConfEnumTypes.h"
#include "data/conf/ConfItemEnums.h"

struct GolfShaftData;
struct SpecialTrainData;
struct YearMatchData;

// Data for MainUI, the home page.
struct VOMainUIData : IScreenProperties {
    VOMainUIData() = default;  // has no next tournament
    explicit VOMainUIData(bool isEnter) {
        static_cast<void>(isEnter);
        UpdateData();
    }
    void UpdateData();

    ConfMatchEnum MatchId() const;  // competition of the next tournament; without one, the golfer's college or tier
    std::string PlayerName() const;
    std::string ClubName() const;
    std::string ClubIcon() const;
    ConfCountryEnum MyConfCountryEnum() const;
    std::string CountryName() const;
    std::string MatchName() const;  // name of the stage; of the competition if the stage is over or has none
    int Status() const;
    PlayerStateType playerStateType() const { return ToPlayerState(Status()); }
    int WorldRank() const;
    int Points() const;
    int Rank() const;  // rank in the season, in college that of the team; 0: none
    const char* RankNameKey() const;
    int Energy() const;
    float EnergyFillAmount() const;
    int EnergyPercent() const;  // rounded down
    std::string WorldMessage() const;
    std::vector<MessageBase*> MessageList() const;  // at least 6 entries; null for an empty row

    const VOScheduleData& MatchSchedule() const { return matchSchedule_; }
    float WindSpeed() const { return weather_.windSpeed; }
    float Temp() const { return weather_.temp; }
    int WindAngle() const { return weather_.windDirection; }
    // The player's team (blue) and its next opponent in the college playoffs (red); null unless the next tournament is
    // for teams. In the regular season, where all teams of an area meet, the opponent means nothing.
    VOBlueAndRedData<const TeamData*> BattleTeamData() const { return {blueTeam_.get(), redTeam_.get()}; }
    std::string BlueTeamName() const;
    std::string RedTeamName() const;

private:
    VOScheduleData matchSchedule_;
    BattleWeather weather_;
    std::shared_ptr<const TeamData> blueTeam_, redTeam_;
};

// Data for UserUI, the golfer's profile.
struct VOUserUIData : IScreenProperties {
    OrderedMap<int, GolfShaftData*> EquipedShaft() const;          // clubs by type
    const OrderedMap<int, GolfShaftData>& UnequipedShaft() const;  // all clubs that the player owns, even equipped ones
    std::vector<GolfShaftData*> GetEquipGolfShaftDatas() const;
    int Prestige() const;
    std::int64_t Fund() const;
    std::int64_t WeeklyExpenses() const;
    ConfMatchEnum MatchId() const;
    int Rank() const;  // same as VOMainUIData::Rank
    const char* RankNameKey() const;
    int Points() const;
    int WordRank() const;
    UserAbility* GetAbility(ConfAbilityEnum abilityEnum) const;
    std::string GetPrestigeLevelName(int fans) const;
    float GetPrestigeFillAmount(int fans) const;  // 0 to 1, but far more than 1 on the last level
    std::string GetMatchName(ConfMatchEnum matchId) const;
};

// Data for TrainUI.
struct VOTrainUIData : IScreenProperties {
    ConfPlayStyleEnum Style() const;
    Date GameToday() const;
    int TalentFreePoint() const;
    SpecialTrainData* TrainingSpecialData() const;  // null when no special training is running
};

// Data for GolfShaftUpgradeUI.
struct VOGolfShaftUpgradeData : IScreenProperties {
    explicit VOGolfShaftUpgradeData(ConfGolfShaftEnum shaftEnum = ConfGolfShaftEnum::Driver) : ShaftEnum(shaftEnum) {}
    ConfGolfShaftEnum ShaftEnum;
    OrderedMap<int, GolfShaftData*> EquipGolfShaft() const;
};

// A row of UserRecordUI: one calendar year in one competition, from the golfer's log.
struct VOUserRecordItemData {
    ::ConfMatchTypeEnum ConfMatchTypeEnum{};
    ::ConfMatchEnum ConfMatchEnum{};
    int SeasonYearForm = 0, SeasonYearTo = 0;
    std::shared_ptr<const YearMatchData> season;  // also keeps the golfer's record alive

    int FightCount() const { return Count(MatchDataId::MATCH_COUNT); }
    int WinCount() const { return Count(MatchDataId::CHAMPION_COUNT); }
    // The place in the season that ended that year. For majors and competitions of the type OTHER_MAJOR, the place in
    // their only tournament. 0 when there is none.
    int Rank() const;
    std::string WinSide() const;  // the winners of a finished nations cup, "US" or "INT"; otherwise empty
    // The third line of the row counts great holes, the fourth shows averages.
    int Line3Data1() const { return Count(MatchDataId::HOLE_IN_ONE); }
    int Line3Data2() const { return Count(MatchDataId::ALBATROSS); }
    int Line3Data3() const { return Count(MatchDataId::EAGLE); }
    int Line3Data4() const { return Count(MatchDataId::BIRDIE); }
    float Line4Data1() const { return Average(MatchDataId::DRIVE_DISTANCE, MatchDataId::HOLES); }
    float Line4Data2() const { return Average(MatchDataId::GIR, MatchDataId::HOLES); }        // greens in regulation
    float Line4Data3() const { return Average(MatchDataId::GIR_PUTTING, MatchDataId::GIR); }  // putts on such a green

private:
    int Count(MatchDataId id) const;
    float Average(MatchDataId sumId, MatchDataId countId) const;
};
struct VOUserRecordSeasonData {
    std::vector<std::shared_ptr<VOUserRecordItemData>> List;
};
