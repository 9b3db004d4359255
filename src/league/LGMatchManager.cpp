#include "league/LGMatchManager.h"

#include <algorithm>

#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfigManger.h"
#include "net/LGTimeManager.h"
#include "net/LGUpdateDataManager.h"
#include "services/ReportLogManager.h"

using namespace proto;

namespace {
// What `read` finds in the game being played, or in an empty one. The kinds share the names of their fields.
template <class Read>
auto OfGame(const CurrentMatch& match, Read read) {
    if (match.conquestCourseGameInfoData) return read(*match.conquestCourseGameInfoData);
    if (match.matchBirdieGameInfoData) return read(*match.matchBirdieGameInfoData);
    if (match.matchWeeklyGameInfoData) return read(*match.matchWeeklyGameInfoData);
    static Match1V1GameInfoData none;
    return read(match.match1V1GameInfoData ? *match.match1V1GameInfoData : none);
}

// Shown courses have a weather of their own.
const ConfPvpConquestCourse* ConquestCourseConfig(const CurrentMatch& match) {
    if (!match.conquestCourseGameInfoData) return nullptr;
    const auto* const row = ConfTable<ConfPvpConquestCourse>().GetByID(match.conquestCourseGameInfoData->courseid());
    return row && row->IsShow ? row : nullptr;
}

// Of a game with two players, the side that is the player's own, and the other one.
struct Side {
    const Role* role = nullptr;
    ReportData* report = nullptr;
};
Side SideOf(Match1V1GameInfoData* game, bool mine) {
    if (!game) return {};
    const auto& data = LGUpdateDataManager::Instance();
    if (game->has_role1() && data.IsMe(game->role1()) == mine) return {&game->role1(), game->mutable_report1()};
    if (game->has_role2() && data.IsMe(game->role2()) == mine) return {&game->role2(), game->mutable_report2()};
    return {};
}

int LastGround(const StrikeData* strike) {
    return strike ? strike->m() : static_cast<int>(ConfPvpGroundTypeEnum::TEE_BOX);
}

template <class Event, class Notify>
void Keep(std::shared_ptr<Notify>& place, const std::shared_ptr<Notify>& notify, Event& event) {
    place = notify;
    event.Raise(*notify);
}

template <class Game, class Notify>
bool IsOf(const Game& game, const Notify& notify) {
    return game && notify->vsid() == game->vsid();
}
}  // namespace

void LGMatchManager::ClearAllCachedData() {
    if (match1V1GameInfoData && !IsAllEnd()) leftMatch_ = match1V1GameInfoData->vsid();
    static_cast<CurrentMatch&>(*this) = {};
}

std::int64_t LGMatchManager::VsId() const {
    return OfGame(*this, [](const auto& game) { return game.vsid(); });
}
int LGMatchManager::CourseId() const {
    return OfGame(*this, [](const auto& game) { return game.courseid(); });
}
int LGMatchManager::Hole() const {
    return OfGame(*this, [](const auto& game) {
        if constexpr (requires { game.hole(); }) return game.hole();
        return 1;  // head-to-head matches have no other
    });
}
int LGMatchManager::Temp() const {
    const auto* const row = ConquestCourseConfig(*this);
    return row ? row->Temp : OfGame(*this, [](const auto& game) { return game.temp(); });
}
int LGMatchManager::WindSpeed() const {
    const auto* const row = ConquestCourseConfig(*this);
    return row ? static_cast<int>(row->WindSpeed * GameDataScale)
               : OfGame(*this, [](const auto& game) { return game.windspeed(); });
}
int LGMatchManager::WindAngle() const {
    const auto* const row = ConquestCourseConfig(*this);
    return row ? static_cast<int>(row->WindAngle * GameDataScale)
               : OfGame(*this, [](const auto& game) { return game.windangle(); });
}

const Role* LGMatchManager::MyRole() const {
    if (!IsSolo()) return SideOf(match1V1GameInfoData.get(), true).role;
    return OfGame(*this, [](const auto& game) { return game.has_role1() ? &game.role1() : nullptr; });
}
const Role* LGMatchManager::EnemyRole() const {
    return IsSolo() ? nullptr : SideOf(match1V1GameInfoData.get(), false).role;
}
ReportData* LGMatchManager::MyReportData() {
    if (!IsSolo()) return SideOf(match1V1GameInfoData.get(), true).report;
    return OfGame(*this, [](auto& game) { return game.mutable_report1(); });
}
ReportData* LGMatchManager::EnemyReportData() {
    return IsSolo() ? nullptr : SideOf(match1V1GameInfoData.get(), false).report;
}

const StrikeData* LGMatchManager::GetMyLastStrikeDataNoWater() {
    const ReportData* const report = MyReportData();
    return report ? Reports::Lie(report->strikes()) : nullptr;
}
int LGMatchManager::GetMyLastGroundType(bool includeWater) {
    const ReportData* const report = MyReportData();
    if (!includeWater || !report || report->strikes().empty()) return LastGround(GetMyLastStrikeDataNoWater());
    return LastGround(&*report->strikes().rbegin());
}

Reports::Strikes LGMatchManager::EnemyStrikes() {
    const ReportData* const report = EnemyReportData();
    if (!report) return {};
    return Reports::Due(*report, LGTimeManager::Instance().ServerTimeEx() - match1V1GameInfoData->starttime());
}
int LGMatchManager::GetEnemyLastGroundType() { return LastGround(Reports::Lie(EnemyStrikes())); }

bool LGMatchManager::IsAllEnd() const {
    if (IsConquestCourse()) return notifyConquestCourseEnd && IsOf(conquestCourseGameInfoData, notifyConquestCourseEnd);
    if (IsBirdie()) return notifyMatchBirdieEnd && IsOf(matchBirdieGameInfoData, notifyMatchBirdieEnd);
    if (IsWeekly()) return false;  // it ends hole by hole
    return notifyMatch1V1End && IsOf(match1V1GameInfoData, notifyMatch1V1End);
}

bool LGMatchManager::IsExtra() {
    const ReportData *const mine = MyReportData(), *const other = EnemyReportData();
    return mine && other && Reports::HasHole(mine->strikes()) && Reports::HasHole(other->strikes()) &&
           Reports::Count(mine->strikes()) == Reports::Count(other->strikes());
}

std::int64_t LGMatchManager::GetHitEndTimeEx() const {
    std::int64_t end = 0;
    const auto look = [&](const auto&... sources) {
        ((end = sources ? std::max<std::int64_t>(end, sources->hitendtime()) : end), ...);
    };
    look(conquestCourseGameInfoData, notifyConquestCourseStrike, conquestCourseStrikeResp);
    look(matchWeeklyGameInfoData, notifyMatchWeeklyStrike, matchWeeklyStrikeResp);
    look(matchBirdieGameInfoData, notifyMatchBirdieStrike, matchBirdieStrikeResp);
    look(match1V1GameInfoData, notifyMatch1V1Playoff, notifyMatch1V1Strike, match1V1StrikeResp);
    return end;
}

// ── head-to-head ──

void LGMatchManager::OnNotifyMatch1V1Start(const std::shared_ptr<proto::NotifyMatch1V1Start>& notify) {
    Keep(notifyMatch1V1Start, notify, ActionManager::LGMatch::OnNotifyMatch1V1Start);
}
void LGMatchManager::OnNotifyMatch1V1Cancel(const std::shared_ptr<proto::NotifyMatch1V1Cancel>& notify) {
    Keep(notifyMatch1V1Cancel, notify, ActionManager::LGMatch::OnNotifyMatch1V1Cancel);
}
void LGMatchManager::OnNotifyMatch1V1Strike(const std::shared_ptr<proto::NotifyMatch1V1Strike>& notify) {
    const Role* const me = MyRole();
    if (!me) return;
    GolfDebug::Log("OnNotifyMatch1V1Strike , notifyMatch1V1Strike.HitEndTime = ", notify->hitendtime());
    if (notify->uid() == me->uid()) notifyMatch1V1Strike = notify;
    ActionManager::LGMatch::OnNotifyMatch1V1Strike.Raise(*notify);
}
void LGMatchManager::OnNotifyMatch1V1End(const std::shared_ptr<proto::NotifyMatch1V1End>& notify) {
    if (notify->vsid() == leftMatch_) ForgetLeftMatch();
    Keep(notifyMatch1V1End, notify, ActionManager::LGMatch::OnNotifyMatch1V1End);
}
void LGMatchManager::OnNotifyMatch1V1Playoff(const std::shared_ptr<proto::NotifyMatch1V1Playoff>& notify) {
    Keep(notifyMatch1V1Playoff, notify, ActionManager::LGMatch::OnNotifyMatch1V1Playoff);
}

// ── weekly stroke play ──

void LGMatchManager::OnNotifyMatchWeeklyStrike(const std::shared_ptr<proto::NotifyMatchWeeklyStrike>& notify) {
    Keep(notifyMatchWeeklyStrike, notify, ActionManager::LGMatch::OnNotifyMatchWeeklyStrike);
}
void LGMatchManager::OnNotifyMatchWeeklyInfo(const std::shared_ptr<NotifyMatchWeeklyInfo>& notify) {
    matchWeeklyInfoData = PartOf(notify, &NotifyMatchWeeklyInfo::has_info, &NotifyMatchWeeklyInfo::mutable_info);
}
void LGMatchManager::OnNotifyMatchWeeklyHoleEnd(const std::shared_ptr<proto::NotifyMatchWeeklyHoleEnd>& notify) {
    if (IsOf(matchWeeklyGameInfoData, notify))
        Keep(notifyMatchWeeklyHoleEnd, notify, ActionManager::LGMatch::OnNotifyMatchWeeklyHoleEnd);
}
void LGMatchManager::OnNotifyMatchWeeklyEnd(const std::shared_ptr<proto::NotifyMatchWeeklyEnd>& notify) {
    if (IsOf(matchWeeklyGameInfoData, notify))
        Keep(notifyMatchWeeklyEnd, notify, ActionManager::LGMatch::OnNotifyMatchWeeklyEnd);
}

// ── conquest courses ──

void LGMatchManager::OnNotifyConquestCourseStrike(const std::shared_ptr<proto::NotifyConquestCourseStrike>& notify) {
    if (IsOf(conquestCourseGameInfoData, notify))
        Keep(notifyConquestCourseStrike, notify, ActionManager::LGMatch::OnNotifyConquestCourseStrike);
}
void LGMatchManager::OnNotifyConquestCourseEnd(const std::shared_ptr<proto::NotifyConquestCourseEnd>& notify) {
    if (!IsOf(conquestCourseGameInfoData, notify)) return;
    ReportLogManager::LogGolfCourseOccupy(notify->courseid(), notify->hole(), notify->stroke(), notify->par(),
                                          notify->ispass(), notify->rewards_size() > 0);
    Keep(notifyConquestCourseEnd, notify, ActionManager::LGMatch::OnNotifyConquestCourseEnd);
}

// ── birdies ──

void LGMatchManager::OnNotifyMatchBirdieInfo(const std::shared_ptr<NotifyMatchBirdieInfo>& notify) {
    if (!notify->has_info()) return;
    matchBirdieInfoData = PartOf(notify, &NotifyMatchBirdieInfo::has_info, &NotifyMatchBirdieInfo::mutable_info);
    ActionManager::LGMatch::OnNotifyMatchBirdieInfo.Raise(*notify);
}
void LGMatchManager::OnNotifyMatchBirdieStrike(const std::shared_ptr<proto::NotifyMatchBirdieStrike>& notify) {
    if (IsOf(matchBirdieGameInfoData, notify))
        Keep(notifyMatchBirdieStrike, notify, ActionManager::LGMatch::OnNotifyMatchBirdieStrike);
}
void LGMatchManager::OnNotifyMatchBirdieEnd(const std::shared_ptr<proto::NotifyMatchBirdieEnd>& notify) {
    if (IsOf(matchBirdieGameInfoData, notify))
        Keep(notifyMatchBirdieEnd, notify, ActionManager::LGMatch::OnNotifyMatchBirdieEnd);
}
