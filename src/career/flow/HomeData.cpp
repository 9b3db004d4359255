/*
 * Supplies the home page, the profile, training, the clubs and the record with values from the
 * save and the config tables. Most getters read the current save at each call, so they follow
 * changes without a refresh. The next event, its weather and the two teams on the home page are
 * different: they are a snapshot that UpdateData takes, and the getters built on them are only as
 * fresh as its last call. Rank and rank label are shared by home page and profile through two
 * helpers.
 */
#include "career/flow/HomeData.h"

#include <algorithm>

#include "career/flow/CareerQueries.h"
#include "career/flow/SeasonData.h"
#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "career/sim/Schedules.h"
#include "career/sim/Seasons.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/Golfers.h"
#include "facade/Training.h"

namespace {
constexpr int kMinFeedRows = 6;

// Unlike the match name below, a missing row gives an empty text rather than "--", and nothing is
// logged.
std::string TeamNameOrBlank(int teamId) {
    const ConfTeam* team = ConfTable<ConfTeam>().GetByID(teamId);
    return team ? team->Name : "";
}

// The golfer's rank in the regular season; in college, the team's rank.
int SeasonRank() {
    const VODataUIData season;
    return season.IsCGL() ? season.MyTeamRankingValue() : season.MatchRank();
}
// Uses the same IsCGL test as SeasonRank, so label and number fit together. Change both or
// neither.
const char* SeasonRankNameKey() { return VODataUIData().IsCGL() ? "cs_home_team_rank" : "cs_home_rank"; }
}  // namespace

// ── home ──

void VOMainUIData::UpdateData() {
    matchSchedule_ = UIDataManager::GetNextScheduleData();
    // Cleared before the first return, so teams of an earlier event don't stay on the page when
    // the next one has no pairing.
    blueTeam_ = redTeam_ = nullptr;
    // An empty schedule leaves weather_ as it was.
    if (matchSchedule_.IsEmptySchedule()) return;
    weather_ = matchSchedule_.Weather();
    if (matchSchedule_.Participant() != MatchParticipantType::TEAM) return;

    const auto season = UIDataManager::GetMatch(FastLink::RoleMiniData().matchId, 0);
    if (!season) return;
    std::vector<const TeamData*> teams;
    for (const auto& [id, team] : season->teams) {
        // Keeps the teams that have reached the round of the next event; the others have no
        // opponent in it.
        if (team.round == matchSchedule_.Round()) teams.push_back(&team);
    }
    // Puts opponents next to each other: indexes 0 and 1 meet, then 2 and 3. Teams with equal
    // matchIndex keep the order of the season's map.
    std::ranges::stable_sort(teams, {}, &TeamData::matchIndex);
    // Comparing i + 1 skips a last team without an opponent, and also handles an empty list, where
    // size() - 1 would wrap around.
    for (std::size_t i = 0; i + 1 < teams.size(); i += 2) {
        const bool isFirst = IsMe(*teams[i]);
        if (!isFirst && !IsMe(*teams[i + 1])) continue;
        // Blue is the player's team whichever half of the pair it is in. If it has index 3, then i
        // is 2 and isFirst is false, so blue is teams[3] and red teams[2]. Both are copies, so
        // later changes to the season don't show until the next UpdateData.
        blueTeam_ = std::make_shared<TeamData>(*teams[isFirst ? i : i + 1]);
        redTeam_ = std::make_shared<TeamData>(*teams[isFirst ? i + 1 : i]);
        return;
    }
}

ConfMatchEnum VOMainUIData::MatchId() const {
    // The next event decides; without one, the golfer's current match does.
    const ConfSchedule* schedule = matchSchedule_.ConfSchedule();
    return schedule ? schedule->MatchId : FastLink::RoleMiniData().matchId;
}

std::string VOMainUIData::PlayerName() const { return FastLink::RoleMiniData().name; }
std::string VOMainUIData::ClubName() const { return TeamNameOrBlank(FastLink::RoleMiniData().clubId); }
std::string VOMainUIData::ClubIcon() const { return std::to_string(FastLink::RoleMiniData().clubId); }
ConfCountryEnum VOMainUIData::MyConfCountryEnum() const { return FastLink::RoleMiniData().country; }
std::string VOMainUIData::CountryName() const { return std::string(EnumName(MyConfCountryEnum())); }

std::string VOMainUIData::MatchName() const {
    // Tries four names in turn: the stage of the next event, the stage of the running season, the
    // match itself, and "--". A missing row or an empty stage name just leads on to the next
    // attempt.
    if (const ConfSchedule* next = matchSchedule_.ConfSchedule()) {
        if (const auto* stage = ConfTable<ConfScheduleStage>().GetByIDS({next->MatchId, next->Stage}))
            return stage->Name;
    }
    const ConfMatchEnum matchId = FastLink::RoleMiniData().matchId;
    // A season that has ended is passed over, so its last stage isn't shown as the current one.
    if (const auto season = UIDataManager::GetMatch(matchId, 0); season && season->state != MatchState::END) {
        if (const std::string name = StageName(*season); !name.empty()) return name;
    }
    const ConfMatch* match = ConfTable<ConfMatch>().GetByID(matchId);
    return match ? match->Name : "--";
}

int VOMainUIData::Status() const { return FastLink::RoleData().status; }
int VOMainUIData::WorldRank() const { return UIDataManager::GetWorldRank(); }
int VOMainUIData::Points() const { return FastLink::RoleMiniData().point; }
int VOMainUIData::Rank() const { return SeasonRank(); }
const char* VOMainUIData::RankNameKey() const { return SeasonRankNameKey(); }
int VOMainUIData::Energy() const { return GameLogic::Role().GetEnergy(); }
float VOMainUIData::EnergyFillAmount() const { return static_cast<float>(Energy()) / ConfConst::INIT_MAX_HP; }
// Multiplies first because whole-number division would drop the fraction: with a maximum of 120,
// 90 gives 9000 / 120 = 75, while 90 / 120 would already be 0.
int VOMainUIData::EnergyPercent() const { return Energy() * 100 / ConfConst::INIT_MAX_HP; }
std::string VOMainUIData::WorldMessage() const { return UIDataManager::GetWorldMessage(); }
std::vector<MessageBase*> VOMainUIData::MessageList() const { return UIDataManager::GetMainMessageList(kMinFeedRows); }
// Blank unless the last UpdateData found a pairing.
std::string VOMainUIData::BlueTeamName() const { return blueTeam_ ? TeamNameOrBlank(blueTeam_->teamId) : ""; }
std::string VOMainUIData::RedTeamName() const { return redTeam_ ? TeamNameOrBlank(redTeam_->teamId) : ""; }

// ── profile ──

OrderedMap<int, GolfShaftData*> VOUserUIData::EquipedShaft() const {
    return FastLink::GameData().golfShaft.EquipedShaft();
}
const OrderedMap<int, GolfShaftData>& VOUserUIData::UnequipedShaft() const {
    return FastLink::GameData().golfShaft.allShaft;
}
std::vector<GolfShaftData*> VOUserUIData::GetEquipGolfShaftDatas() const {
    std::vector<GolfShaftData*> clubs;
    // Drops the type but keeps the order of the map.
    for (const auto& [type, club] : EquipedShaft()) clubs.push_back(club);
    return clubs;
}
int VOUserUIData::Prestige() const { return FastLink::RoleData().prestige; }
std::int64_t VOUserUIData::Fund() const { return FastLink::RoleData().money; }
std::int64_t VOUserUIData::WeeklyExpenses() const { return GameLogic::Train().GetPersonalTrainTotalWeekCost(); }
ConfMatchEnum VOUserUIData::MatchId() const { return FastLink::RoleMiniData().matchId; }
int VOUserUIData::Rank() const { return SeasonRank(); }
const char* VOUserUIData::RankNameKey() const { return SeasonRankNameKey(); }
int VOUserUIData::Points() const { return FastLink::RoleMiniData().point; }
int VOUserUIData::WordRank() const { return UIDataManager::GetWorldRank(); }
UserAbility* VOUserUIData::GetAbility(ConfAbilityEnum abilityEnum) const {
    return GameLogic::Ability().GetAbility(abilityEnum);
}

std::string VOUserUIData::GetPrestigeLevelName(int fans) const {
    std::string name;
    for (const ConfPrestige& level : ConfTable<ConfPrestige>().GetList()) {
        // Relies on the table being sorted by FansMin. With levels from 0, 100 and 500, 250 fans
        // pass the first two and stop at the third, so the second name is returned. Below the
        // first level the name stays empty.
        if (level.FansMin > fans) break;
        name = level.Name;
    }
    return name;
}

float VOUserUIData::GetPrestigeFillAmount(int fans) const {
    const auto& levels = ConfTable<ConfPrestige>().GetList();
    // The first level not yet reached, with the same comparison as in GetPrestigeLevelName, so
    // name and bar change at the same number of fans.
    const auto next = std::ranges::find_if(levels, [&](const ConfPrestige& level) { return level.FansMin > fans; });
    // Measured from 0, not from the start of the current level: 250 fans with the next level at
    // 500 give 0.5. Past the last level the divisor is 1, so the result is the number of fans
    // itself.
    return static_cast<float>(fans) / static_cast<float>(next == levels.end() ? 1 : next->FansMin);
}

std::string VOUserUIData::GetMatchName(ConfMatchEnum matchId) const {
    return UIDataManager::GetMatchStageName(matchId, 1);  // the card shows rank and points of the regular season
}

// ── training, clubs ──

ConfPlayStyleEnum VOTrainUIData::Style() const { return FastLink::RoleMiniData().style; }
Date VOTrainUIData::GameToday() const { return FastLink::Today(); }
int VOTrainUIData::TalentFreePoint() const { return FastLink::RoleData().trainData.talentFreePoint; }
SpecialTrainData* VOTrainUIData::TrainingSpecialData() const { return GameLogic::Train().GetTrainingSpecialData(); }

OrderedMap<int, GolfShaftData*> VOGolfShaftUpgradeData::EquipGolfShaft() const {
    return FastLink::GameData().golfShaft.EquipedShaft();
}

// ── record ──

int VOUserRecordItemData::Count(MatchDataId id) const { return season->GetMatchData(id, 0); }
float VOUserRecordItemData::Average(MatchDataId sumId, MatchDataId countId) const {
    // A count of 0 is raised to 1 to avoid dividing by zero. The casts keep the fraction: 7 over 2
    // gives 3.5.
    return static_cast<float>(Count(sumId)) / static_cast<float>(std::max(1, Count(countId)));
}
int VOUserRecordItemData::Rank() const {
    using enum ::ConfMatchTypeEnum;
    // The field has the same name as its enum and hides it here, hence the leading :: wherever the
    // type is meant.
    const bool isSingleTournament = ConfMatchTypeEnum == SLAM || ConfMatchTypeEnum == OTHER_MAJOR;
    // A single tournament has its place among the match numbers; for the other types the season's
    // own rank counts.
    return isSingleTournament ? Count(MatchDataId::RANK) : season->rank;
}

// Rank 1 means that the golfer's side has won the nations cup.
std::string VOUserRecordItemData::WinSide() const {
    // Blank for other types of match, and when FightCount() is 0.
    if (ConfMatchTypeEnum != ::ConfMatchTypeEnum::NATIONNAL || FightCount() == 0) return "";
    const bool isAmerican = FastLink::RoleMiniData().country == ConfCountryEnum::US;
    // Equal truth values mean the American side won: an American with rank 1, or another golfer
    // without it. An American with rank 2 gives true == false, so "INT".
    return isAmerican == (Rank() == 1) ? "US" : "INT";
}
