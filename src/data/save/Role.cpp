/*
 * Looks up config rows for saved training and target records, and changes the talent, lucky wheel
 * and Christmas values of a golfer's full record. Talents live in one map from id to level, where
 * the presence of an id means unlocked, so a talent must be unlocked before it can be upgraded.
 * The wheel keeps its play counter apart from its milestone balance, so that either can go down
 * without the other.
 */
#include "data/save/Role.h"

#include <algorithm>

#include "core/GolfDebug.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfStory.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"

const ConfTalent* TalentData::Cfg() const { return ConfTable<ConfTalent>().GetByID(Id); }
const ConfSpecialTrain* SpecialTrainData::Cfg() const { return ConfTable<ConfSpecialTrain>().GetByID(Id); }
const ConfPersonalTrian* PersonalTrainData::Cfg() const { return ConfTable<ConfPersonalTrian>().GetByID(Id); }
// The last day counts: a trainer whose EndTime is today still works.
bool PersonalTrainData::IsWork() const { return Id != 0 && EndTime >= FastLink::Today(); }

int YearMatchData::GetMatchData(MatchDataId dataId, int defaultValue) const {
    return matchData.Get(dataId, defaultValue);
}

const ConfTarget* TargetData::Cfg() const { return ConfTable<ConfTarget>().GetByID(targetId); }
std::string TargetData::TargetName() const {
    const ConfTarget* const row = Cfg();
    return row ? row->TargetTexts.Text() : "--";
}

// ── talents ──

void RoleData::AddTalentTotalExp(int groupId, int exp) { talentTotalExpDict[groupId] += exp; }
int RoleData::GetTalentExp(int groupId) const { return talentTotalExpDict.Get(groupId); }

void RoleData::AddTalentPoint(int point) {
    if (point < 1) GolfDebug::LogError("point must be >0, otherwise call SubTalent");
    TalentPoint += point;
}

void RoleData::SubTalentPoint(int point) {
    if (point < 1) GolfDebug::LogError("point must be >0, otherwise call AddTalent");
    // Stops at zero: taking 5 from 3 points leaves 0, not -2.
    TalentPoint = std::max(0, TalentPoint - point);
}

void RoleData::UnlockTalent(int talentId) {
    // A second unlock must not reset a talent that has been upgraded, so only a new id gets level
    // 1.
    if (!IsUnlockTalent(talentId)) _talentDict[talentId] = 1;
}

void RoleData::UpgradeTalent(int talentId) {
    if (int* const level = _talentDict.Find(talentId)) ++*level;
}

bool RoleData::IsUnlockTalent(int talentId) const { return _talentDict.contains(talentId); }
int RoleData::GetTalentLevel(int talentId) const { return _talentDict.Get(talentId); }

std::vector<int> RoleData::GetAllUnlockedTalents() const {
    std::vector<int> ids;
    for (const auto& [id, level] : _talentDict) ids.push_back(id);
    return ids;
}

// ── lucky wheel ──

void RoleData::RefreshLuckyWheelIds(const std::vector<int>& ids, int refreshCdYear) {
    LuckyWheelIds = ids;
    // A year of 0 or less changes the prizes but keeps the year of the next refresh.
    if (refreshCdYear > 0) LuckyWheelRefreshYear = refreshCdYear;
}

void RoleData::AddLuckyWheelPlayTimes() {
    ++LuckyWheelPlayTimes;
    ++LuckyWheelStone;
}

void RoleData::ReduceMilestone(int value) { LuckyWheelStone = std::max(0, LuckyWheelStone - value); }

void RoleData::SetLuckyWheelPlayNextAvailableTime() {
    LuckyWheelPlayNextAvailableTime =
        static_cast<int>(TimeUtils::GetNowUtcTameStamp() + ConfConst::LUCKYWHEEL_PLAY_CD_SECONDS);
}

void RoleData::ClearLuckyWheelPlayNextAvailableTimeAndPlayTimes() {
    LuckyWheelPlayTimes = 0;
    LuckyWheelPlayNextAvailableTime = static_cast<int>(TimeUtils::GetNowUtcTameStamp() - 10);
}

void RoleData::ResetPlayTimes() { LuckyWheelPlayTimes = 0; }

// ── Christmas ──

void RoleData::XmasReset(Date date) {
    if (date.IsSameDay(XmasResetDate)) return;
    ForceXmasReset();
    XmasResetDate = date;
}

// Leaves XmasResetDate and the total tree count alone, so after a forced reset the next XmasReset
// with a new date clears the day again.
void RoleData::ForceXmasReset() {
    XmasTodayFinisedTasks.clear();
    XmasLightTodayTreeCount = 0;
    XmasGiftBought = false;
}
