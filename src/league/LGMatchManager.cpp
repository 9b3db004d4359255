/*
 * Tracks the online golf game being played, the games the player has left and the results not yet
 * seen. Pushes about strokes and ends are matched by vsId with the current game: on a match they
 * are stored and raised as events, otherwise they only update a deadline or queue a result.
 * Setting a new game first clears the old one, which moves it to the unfinished games or, once its
 * end was reported, to the unseen results. The getters read whichever game pointer is set, so
 * callers need not know the kind of game.
 */
#include "league/LGMatchManager.h"

#include <proto/proto_conquest_course.pb.h>
#include <proto/proto_match_1v1.pb.h>
#include <proto/proto_match_birdie.pb.h>
#include <proto/proto_match_weekly.pb.h>
#include <proto/proto_user.pb.h>

#include <algorithm>

#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfigManger.h"
#include "league/LG.h"
#include "league/ball/CourseMaps.h"
#include "services/ReportLogManager.h"

using namespace proto;

namespace {
// Calls `read` with the current game, or with an empty one when there is none. The messages for the different kinds of
// games share most field names.
template <class Read>
auto ReadCurrentGame(const CurrentMatch& match, Read read) {
    // The return type is deduced, so `read` must yield the same type for all four messages.
    if (match.conquestCourseGameInfoData) return read(*match.conquestCourseGameInfoData);
    if (match.matchBirdieGameInfoData) return read(*match.matchBirdieGameInfoData);
    if (match.matchWeeklyGameInfoData) return read(*match.matchWeeklyGameInfoData);
    // Not const, because readers that call mutable_report1 are compiled for this message too.
    // MyReportData calls them only for solo games, so this shared empty game stays empty.
    static Match1V1GameInfoData none;
    return read(match.match1V1GameInfoData ? *match.match1V1GameInfoData : none);
}

// The row of the current conquest course, whose weather replaces the game's. Null for other games and hidden courses.
const ConfPvpConquestCourse* ConquestCourseConfig(const CurrentMatch& match) {
    if (!match.conquestCourseGameInfoData) return nullptr;
    const auto* const row = ConfTable<ConfPvpConquestCourse>().GetByID(match.conquestCourseGameInfoData->courseid());
    return row && row->IsShow ? row : nullptr;
}

// One of the two players of a head-to-head match.
struct MatchPlayer {
    // Both pointers lead into the game message and are valid only as long as that message lives.
    const Role* role = nullptr;
    ReportData* report = nullptr;
};
// The player may be in either slot. If role2 is the player, isMe = true yields role2 and report2,
// and isMe = false yields role1 and report1. A slot without a role is skipped. The mutable
// accessors create a missing report, so a role that is found comes with a report.
MatchPlayer FindMatchPlayer(Match1V1GameInfoData* game, bool isMe) {
    if (!game) return {};
    const auto& data = LGUpdateDataManager::Instance();
    if (game->has_role1() && data.IsMe(game->role1()) == isMe) return {&game->role1(), game->mutable_report1()};
    if (game->has_role2() && data.IsMe(game->role2()) == isMe) return {&game->role2(), game->mutable_report2()};
    return {};
}

// No stroke means that the ball still lies on the tee.
int GroundAfterStrike(const StrikeData* strike) {
    return strike ? strike->m() : static_cast<int>(ConfPvpGroundTypeEnum::TEE_BOX);
}

// The push is stored before the event is raised, so a listener that reads the manager already
// finds the new state.
template <class Event, class Notify>
void StoreAndRaise(std::shared_ptr<Notify>& storedNotify, const std::shared_ptr<Notify>& notify, Event& event) {
    storedNotify = notify;
    event.Raise(*notify);
}

// Without a current game this is false, so the push is then handled like one about another game.
// `notify` is dereferenced as soon as `game` is set and must not be null then.
template <class Game, class Notify>
bool IsSameGame(const Game& game, const Notify& notify) {
    return game && notify->vsid() == game->vsid();
}

// Adds a stroke of the opponent. Of the player's strokes, it adds only those after a timeout, which the server counted
// or played itself. The shot screen adds the others when the server has replied.
template <class Notify>
void AddPushedStrike(ReportData& report, const Notify& notify, bool isMine) {
    const StrikeData& strike = notify.strike();
    const bool isTimeOut = strike.error() == StrikeData::TIMEOUT || strike.error() == StrikeData::TIMEOUT_AUTO;
    // An ordinary stroke of the player leaves the report unchanged here, but the callers still
    // store the push, since its deadline is needed.
    if (!isMine || isTimeOut) *report.add_strikes() = strike;
}

template <class Game, class Notify, class Event>
void StoreSoloStrike(const std::shared_ptr<Game>& game, UnfinishedGame& unfinishedGame,
                     std::shared_ptr<Notify>& storedNotify, const std::shared_ptr<Notify>& notify, Event& event) {
    // This comes before the check for the current game, because a game that the player has left is
    // no longer the current one but still gets new deadlines.
    if (notify->vsid() == unfinishedGame.vsId) unfinishedGame.deadline = notify->hitendtime();
    if (!IsSameGame(game, notify)) return;
    if (notify->uid() == game->role1().uid()) AddPushedStrike(*game->mutable_report1(), *notify, true);
    StoreAndRaise(storedNotify, notify, event);
}
}  // namespace

// The end of a single weekly hole doesn't count here, so a round left between two holes is stored
// as unfinished and not as a result.
std::int64_t CurrentMatch::EndedVsId() const {
    if (notifyConquestCourseEnd) return notifyConquestCourseEnd->vsid();
    if (notifyMatchBirdieEnd) return notifyMatchBirdieEnd->vsid();
    if (notifyMatchWeeklyEnd) return notifyMatchWeeklyEnd->vsid();
    return notifyMatch1V1End ? notifyMatch1V1End->vsid() : 0;
}

void LGMatchManager::ClearAllCachedData() {
    // These two lines read the current game, so they must run before it is moved away. In a
    // play-off both players have already holed out, so IsMyEnd would be true although a stroke may
    // be due; the play-off stroke is checked instead.
    const bool isStrokeDue = IsExtra() ? !HoleReport::PlayoffStroke(*MyReportData()) : !IsMyEnd();
    const std::int64_t deadline = isStrokeDue ? GetHitEndTimeEx() : 0;
    // Only the CurrentMatch part is reset. The unfinished games, the unseen results and the green
    // challenge belong to other parts of the object and survive.
    CurrentMatch previousGame = std::exchange(static_cast<CurrentMatch&>(*this), {});
    // When there was no game, EndedVsId is 0 and StoreUnfinishedGame finds only null pointers, so
    // nothing is stored.
    previousGame.EndedVsId() ? StoreUnseenResult(std::move(previousGame)) : StoreUnfinishedGame(previousGame, deadline);
}

// Only the entry for the kind of game that was left is overwritten; unfinished games of the other
// kinds stay as they are.
void LGMatchManager::StoreUnfinishedGame(const CurrentMatch& game, std::int64_t deadline) {
    if (const auto& match = game.match1V1GameInfoData)
        unfinishedMatch_ = {.vsId = match->vsid(), .deadline = match->isguide() ? 0 : deadline};
    // Once the end of a hole was reported, no stroke is due until the next hole begins, so the
    // round is kept without a deadline.
    if (const auto& round = game.matchWeeklyGameInfoData)
        unfinishedWeeklyRound_ = {.vsId = round->vsid(), .deadline = game.notifyMatchWeeklyHoleEnd ? 0 : deadline};
    // These values are assigned by position, so they depend on the order of the fields in
    // UnfinishedGame.
    if (const auto& birdie = game.matchBirdieGameInfoData)
        unfinishedBirdieStage_ = {birdie->vsid(), deadline, birdie->courseid(), birdie->hole(), birdie->ballid()};
    if (const auto& conquest = game.conquestCourseGameInfoData)
        unfinishedConquestHole_ = {conquest->vsid(), deadline, conquest->courseid(), conquest->hole()};
}

void LGMatchManager::ClearSoloDeadlines() {
    unfinishedWeeklyRound_.deadline = unfinishedBirdieStage_.deadline = unfinishedConquestHole_.deadline = 0;
}

// The order matters. ClearAllCachedData may store the previous game as unfinished, so the entry
// for this kind is emptied after it. When match 7 is set again while it is still current, match 7
// would otherwise be both current and unfinished. The parameter is a copy of the pointer, so the
// game survives the clearing even if the manager held it.
void LGMatchManager::SetCurrentGame(std::shared_ptr<Match1V1GameInfoData> game) {
    ClearAllCachedData();
    ClearSoloDeadlines();
    unfinishedMatch_ = {};
    match1V1GameInfoData = std::move(game);
}
void LGMatchManager::SetCurrentGame(std::shared_ptr<MatchWeeklyGameInfoData> game) {
    ClearAllCachedData();
    // This has to follow ClearAllCachedData, which may just have stored a solo game together with
    // its deadline.
    ClearSoloDeadlines();
    unfinishedWeeklyRound_ = {};
    matchWeeklyGameInfoData = std::move(game);
}
void LGMatchManager::SetCurrentGame(std::shared_ptr<MatchBirdieGameInfoData> game) {
    ClearAllCachedData();
    ClearSoloDeadlines();
    // Only the birdie entry is emptied, so the player can still return to an unfinished match,
    // weekly round or conquest hole.
    unfinishedBirdieStage_ = {};
    matchBirdieGameInfoData = std::move(game);
}
void LGMatchManager::SetCurrentGame(std::shared_ptr<ConquestCourseGameInfoData> game) {
    ClearAllCachedData();
    ClearSoloDeadlines();
    unfinishedConquestHole_ = {};
    conquestCourseGameInfoData = std::move(game);
}

// All four entries are replaced, so whatever was stored before the login is dropped in favour of
// what the server reports.
void LGMatchManager::SetUnfinishedGames(const LoginResp& login) {
    // The id becomes 0, meaning no unfinished game, when the login has already made this game the
    // current one or the player has seen its result.
    const auto toUnfinishedId = [this](std::int64_t vsId) { return vsId == VsId() || HasSeenResult(vsId) ? 0 : vsId; };
    unfinishedMatch_ = {toUnfinishedId(login.waitingmatch1v1()), login.waitingmatch1v1until()};
    unfinishedWeeklyRound_ = {toUnfinishedId(login.waitingweekly())};
    // The two zeros are the deadline and the course. The hole and the ball are known from the
    // login.
    unfinishedBirdieStage_ = {toUnfinishedId(login.waitingbirdie()), 0, 0, login.waitingbirdiehole(),
                              login.waitingbirdieball()};
    unfinishedConquestHole_ = {toUnfinishedId(login.waitingconquest()), 0, login.waitingconquestcourse(),
                               login.waitingconquesthole()};
}

// Stores the new uid and compares the old one with it, so a repeated login of the same player
// keeps the waiting results.
void LGMatchManager::SetPlayer(std::int64_t uid) {
    if (std::exchange(playerUid_, uid) != uid) unseenResults_.clear();
}

// False when the result of this game was already shown or is waiting to be shown. The server reports an end again after
// each login until SendHaveRead has confirmed that the player has seen the result, so this function confirms it again.
bool LGMatchManager::IsUnknownResult(std::int64_t endedVsId) {
    if (HasSeenResult(endedVsId)) {
        // During a login or reconnect, or without a connection, nothing is sent. The confirmation
        // is then left to a later report of the same end.
        const bool isLoggedIn = !LG::Login().isDoingLogin() && !LG::Login().isDoingReconnect();
        if (isLoggedIn && LG::Socket().IsLoginSocketConnected()) LG::Network().SendHaveRead(endedVsId, 0);
        return false;
    }
    return !std::ranges::count(unseenResults_, endedVsId, &CurrentMatch::EndedVsId);
}

// A result that was seen or is already waiting is dropped, so an id occurs at most once in the
// list. The argument may be a whole game or hold just the push about its end.
void LGMatchManager::StoreUnseenResult(CurrentMatch result) {
    if (IsUnknownResult(result.EndedVsId())) unseenResults_.push_back(std::move(result));
}

// The result shows the strokes of both players, so the game is fetched from the server, which keeps it until the result
// was read. This request makes the server push the end once more.
void LGMatchManager::FetchUnseenMatch(const std::shared_ptr<proto::NotifyMatch1V1End>& end) {
    // If its strokes never came because the connection broke, fetch them again.
    std::erase_if(unseenResults_, [&](const CurrentMatch& result) {
        // An entry that already has its game stays. IsUnknownResult then finds it, and the game is
        // not fetched again.
        return result.EndedVsId() == end->vsid() && !result.match1V1GameInfoData;
    });
    // Already known, or the match is just being opened.
    if (!IsUnknownResult(end->vsid()) || IsSameGame(notifyMatch1V1Start, end)) return;
    // The entry is stored before the request is sent, because the reply looks it up by its id.
    // Until the reply arrives it has no game, and LoadUnseenResult passes over it.
    StoreUnseenResult({.notifyMatch1V1End = end});
    const auto onReply = [this](RetCode code, const auto& reply) {
        if (code != SUCCESS || !reply->has_data()) return;
        // The list may have changed while the request was under way, so the entry is searched for
        // again instead of being captured. If it is gone, the reply is ignored.
        const auto unseenResult = std::ranges::find(unseenResults_, reply->data().vsid(), &CurrentMatch::EndedVsId);
        // This pointer shares ownership of the whole reply but points to its data part.
        if (unseenResult != unseenResults_.end()) unseenResult->match1V1GameInfoData = {reply, reply->mutable_data()};
    };
    LG::Network().SendMatch1V1GameInfo(false, onReply, end->vsid());
}

// Overwrites the current game without storing it, so a game that is still needed must go through
// ClearAllCachedData first. The loaded result leaves the list; if it is cleared before being
// marked as seen, ClearAllCachedData puts it back at the end.
bool LGMatchManager::LoadUnseenResult() {
    std::erase_if(unseenResults_, [this](const auto& result) { return HasSeenResult(result.EndedVsId()); });
    const auto next = std::ranges::find_if(unseenResults_, [](const CurrentMatch& result) {
        // The results of solo games can be shown from the end push alone; a match also needs its
        // strokes.
        return !result.notifyMatch1V1End || result.match1V1GameInfoData;
    });
    if (next == unseenResults_.end()) return false;
    static_cast<CurrentMatch&>(*this) = std::move(*next);
    unseenResults_.erase(next);
    return true;
}

std::int64_t LGMatchManager::VsId() const {
    return ReadCurrentGame(*this, [](const auto& game) { return game.vsid(); });
}
int LGMatchManager::CourseId() const {
    return ReadCurrentGame(*this, [](const auto& game) { return game.courseid(); });
}
int LGMatchManager::Hole() const {
    return ReadCurrentGame(*this, [](const auto& game) {
        // Whether the message has a hole is decided at compile time. The empty game is a
        // head-to-head message, which is why Hole() is 1 without a game.
        if constexpr (requires { game.hole(); }) return game.hole();
        return 1;  // a head-to-head match has only one hole
    });
}
int LGMatchManager::Temp() const {
    const auto* const row = ConquestCourseConfig(*this);
    return row ? row->Temp : ReadCurrentGame(*this, [](const auto& game) { return game.temp(); });
}
int LGMatchManager::WindSpeed() const {
    const auto* const row = ConquestCourseConfig(*this);
    // The table holds plain units, while the messages hold thousandths. A row value of 3.5 becomes
    // 3500, and the cast cuts off what is left of a fraction.
    return row ? static_cast<int>(row->WindSpeed * GameDataScale)
               : ReadCurrentGame(*this, [](const auto& game) { return game.windspeed(); });
}
int LGMatchManager::WindAngle() const {
    const auto* const row = ConquestCourseConfig(*this);
    return row ? static_cast<int>(row->WindAngle * GameDataScale)
               : ReadCurrentGame(*this, [](const auto& game) { return game.windangle(); });
}

const MapInfo* LGMatchManager::GetMapInfo(const std::string& mapId) {
    // Created on the first call and never deleted, so it can't be destroyed at exit while other
    // static objects still use it.
    static CourseMaps& maps = *new CourseMaps;
    return maps.GetMapInfo(mapId);
}

const Role* LGMatchManager::MyRole() const {
    if (!IsSolo()) return FindMatchPlayer(match1V1GameInfoData.get(), true).role;
    // In solo games the player is in the first slot, so no uid has to be compared.
    return ReadCurrentGame(*this, [](const auto& game) { return game.has_role1() ? &game.role1() : nullptr; });
}
const Role* LGMatchManager::EnemyRole() const {
    return IsSolo() ? nullptr : FindMatchPlayer(match1V1GameInfoData.get(), false).role;
}
ReportData* LGMatchManager::MyReportData() {
    if (!IsSolo()) return FindMatchPlayer(match1V1GameInfoData.get(), true).report;
    // Creates an empty report when the game has none, so solo games never yield null. Callers get
    // the report stored in the game itself and can add strokes to it.
    return ReadCurrentGame(*this, [](auto& game) { return game.mutable_report1(); });
}
ReportData* LGMatchManager::EnemyReportData() {
    return IsSolo() ? nullptr : FindMatchPlayer(match1V1GameInfoData.get(), false).report;
}

const StrikeData* LGMatchManager::GetMyLastStrikeDataNoWater() {
    const ReportData* const report = MyReportData();
    return report ? HoleReport::LastStrokeWithPlayableLie(report->strikes()) : nullptr;
}
int LGMatchManager::GetMyLastGroundType(bool includeWater) {
    const ReportData* const report = MyReportData();
    // With includeWater the very last stroke counts, wherever it ended. Without a report or
    // strokes this also takes the first path, where a null stroke stands for the tee.
    if (!includeWater || !report || report->strikes().empty()) return GroundAfterStrike(GetMyLastStrikeDataNoWater());
    return GroundAfterStrike(&*report->strikes().rbegin());
}

HoleReport::Strikes LGMatchManager::EnemyStrikes() {
    const ReportData* const report = EnemyReportData();
    // EnemyReportData is null without a head-to-head match, so after this check
    // match1V1GameInfoData can be dereferenced.
    if (!report) return {};
    // The strokes are judged by the time since the match began: with a start at 10,000 and a
    // server time of 25,000, 15,000 is passed.
    return HoleReport::EndedStrokes(*report,
                                    LGTimeManager::Instance().ServerTimeEx() - match1V1GameInfoData->starttime());
}
int LGMatchManager::GetEnemyLastGroundType() {
    return GroundAfterStrike(HoleReport::LastStrokeWithPlayableLie(EnemyStrikes()));
}

bool LGMatchManager::IsAllEnd() const {
    if (IsConquestCourse())
        return notifyConquestCourseEnd && IsSameGame(conquestCourseGameInfoData, notifyConquestCourseEnd);
    // The end push is tested first because IsSameGame dereferences it.
    if (IsBirdie()) return notifyMatchBirdieEnd && IsSameGame(matchBirdieGameInfoData, notifyMatchBirdieEnd);
    if (IsWeekly()) return false;  // here the server reports the end of each hole: notifyMatchWeeklyHoleEnd
    return notifyMatch1V1End && IsSameGame(match1V1GameInfoData, notifyMatch1V1End);
}

// Reads the full lists and not EnemyStrikes, so a stroke of the opponent counts as soon as it was
// added, even if the ball is still moving. Holing out with 3 strokes each gives true, 3 against 4
// gives false. Solo games have no opponent's report and give false.
bool LGMatchManager::IsExtra() {
    const ReportData *const myReport = MyReportData(), *const opponentReport = EnemyReportData();
    return myReport && opponentReport && HoleReport::HasHoledOut(myReport->strikes()) &&
           HoleReport::HasHoledOut(opponentReport->strikes()) &&
           HoleReport::CountStrokes(myReport->strikes()) == HoleReport::CountStrokes(opponentReport->strikes());
}

std::int64_t LGMatchManager::GetHitEndTimeEx() const {
    std::int64_t deadline = 0;
    // Takes the latest deadline of the sources that are set, because the game and older messages
    // stay stored beside newer ones. With 1000 in the game, 5000 in the push and no reply, the
    // result is 5000.
    const auto includeDeadlines = [&](const auto&... sources) {
        ((deadline = sources ? std::max<std::int64_t>(deadline, sources->hitendtime()) : deadline), ...);
    };
    includeDeadlines(conquestCourseGameInfoData, notifyConquestCourseStrike, conquestCourseStrikeResp);
    includeDeadlines(matchWeeklyGameInfoData, notifyMatchWeeklyStrike, matchWeeklyStrikeResp);
    includeDeadlines(matchBirdieGameInfoData, notifyMatchBirdieStrike, matchBirdieStrikeResp);
    includeDeadlines(match1V1GameInfoData, notifyMatch1V1Playoff, notifyMatch1V1Strike, match1V1StrikeResp);
    return deadline;
}

// ── head-to-head ──

void LGMatchManager::OnNotifyMatch1V1Start(const std::shared_ptr<proto::NotifyMatch1V1Start>& notify) {
    // No id is compared, since the match may not have been loaded yet. The stored push also tells
    // FetchUnseenMatch that this match is just being opened.
    StoreAndRaise(notifyMatch1V1Start, notify, ActionManager::LGMatch::OnNotifyMatch1V1Start);
}
void LGMatchManager::OnNotifyMatch1V1Cancel(const std::shared_ptr<proto::NotifyMatch1V1Cancel>& notify) {
    StoreAndRaise(notifyMatch1V1Cancel, notify, ActionManager::LGMatch::OnNotifyMatch1V1Cancel);
}
void LGMatchManager::OnNotifyMatch1V1Strike(const std::shared_ptr<proto::NotifyMatch1V1Strike>& notify) {
    const bool hasHoledOut =
        notify->uid() == LG::MyUid() && notify->strike().m() == static_cast<int>(ConfPvpGroundTypeEnum::HOLE);
    // A deadline of 0 is kept, so a guide match doesn't gain one. After the player has holed out,
    // the deadline stays 0 until a play-off push sets it again.
    if (notify->vsid() == unfinishedMatch_.vsId && unfinishedMatch_.deadline)
        unfinishedMatch_.deadline = hasHoledOut ? 0 : notify->hitendtime();
    // A returning player gets all strokes together with the game.
    if (!IsSameGame(match1V1GameInfoData, notify)) return;
    GolfDebug::Log("OnNotifyMatch1V1Strike , notifyMatch1V1Strike.HitEndTime = ", notify->hitendtime());
    const MatchPlayer me = FindMatchPlayer(match1V1GameInfoData.get(), true),
                      opponent = FindMatchPlayer(match1V1GameInfoData.get(), false);
    const bool isMine = me.role && notify->uid() == me.role->uid();
    // A push about neither of the two players is ignored.
    if (!isMine && !(opponent.role && notify->uid() == opponent.role->uid())) return;
    // GetHitEndTimeEx reads this push, so storing a stroke of the opponent here would change the
    // player's own deadline.
    if (isMine) notifyMatch1V1Strike = notify;
    if (ReportData* const report = isMine ? me.report : opponent.report) AddPushedStrike(*report, *notify, isMine);
    ActionManager::LGMatch::OnNotifyMatch1V1Strike.Raise(*notify);
}
void LGMatchManager::OnNotifyMatch1V1End(const std::shared_ptr<proto::NotifyMatch1V1End>& notify) {
    if (notify->vsid() == unfinishedMatch_.vsId) unfinishedMatch_ = {};
    if (IsSameGame(match1V1GameInfoData, notify)) {
        notifyMatch1V1End = notify;
    } else {
        FetchUnseenMatch(notify);
    }
    // Raised for a match that isn't current too, whereas the handlers for the ends of solo games
    // return before their event.
    ActionManager::LGMatch::OnNotifyMatch1V1End.Raise(*notify);
}
void LGMatchManager::OnNotifyMatch1V1Playoff(const std::shared_ptr<proto::NotifyMatch1V1Playoff>& notify) {
    if (!match1V1GameInfoData) {
        // Without an open match, the push is taken to be about the match the player has left. It
        // starts the clock again that holing out had stopped.
        unfinishedMatch_.deadline = notify->hitendtime();
        return;
    }
    StoreAndRaise(notifyMatch1V1Playoff, notify, ActionManager::LGMatch::OnNotifyMatch1V1Playoff);
}

// ── the weekly round ──

void LGMatchManager::OnNotifyMatchWeeklyStrike(const std::shared_ptr<proto::NotifyMatchWeeklyStrike>& notify) {
    StoreSoloStrike(matchWeeklyGameInfoData, unfinishedWeeklyRound_, notifyMatchWeeklyStrike, notify,
                    ActionManager::LGMatch::OnNotifyMatchWeeklyStrike);
}
void LGMatchManager::OnNotifyMatchWeeklyInfo(const std::shared_ptr<NotifyMatchWeeklyInfo>& notify) {
    matchWeeklyInfoData = PartOf(notify, &NotifyMatchWeeklyInfo::has_info, &NotifyMatchWeeklyInfo::mutable_info);
    ActionManager::LGMatch::OnNotifyMatchWeeklyInfo.Raise(*notify);
}
void LGMatchManager::OnNotifyMatchWeeklyHoleEnd(const std::shared_ptr<proto::NotifyMatchWeeklyHoleEnd>& notify) {
    // Once stored, this push makes StoreUnfinishedGame keep the round without a deadline.
    if (IsSameGame(matchWeeklyGameInfoData, notify))
        StoreAndRaise(notifyMatchWeeklyHoleEnd, notify, ActionManager::LGMatch::OnNotifyMatchWeeklyHoleEnd);
}
void LGMatchManager::OnNotifyMatchWeeklyEnd(const std::shared_ptr<proto::NotifyMatchWeeklyEnd>& notify) {
    if (notify->vsid() == unfinishedWeeklyRound_.vsId) unfinishedWeeklyRound_ = {};
    // The end of a round that isn't current waits in the list for LoadUnseenResult and raises no
    // event.
    if (!IsSameGame(matchWeeklyGameInfoData, notify)) return StoreUnseenResult({.notifyMatchWeeklyEnd = notify});
    StoreAndRaise(notifyMatchWeeklyEnd, notify, ActionManager::LGMatch::OnNotifyMatchWeeklyEnd);
}

// ── conquest courses ──

void LGMatchManager::OnNotifyConquestCourseStrike(const std::shared_ptr<proto::NotifyConquestCourseStrike>& notify) {
    StoreSoloStrike(conquestCourseGameInfoData, unfinishedConquestHole_, notifyConquestCourseStrike, notify,
                    ActionManager::LGMatch::OnNotifyConquestCourseStrike);
}
void LGMatchManager::OnNotifyConquestCourseEnd(const std::shared_ptr<proto::NotifyConquestCourseEnd>& notify) {
    if (notify->vsid() == unfinishedConquestHole_.vsId) unfinishedConquestHole_ = {};
    if (!IsSameGame(conquestCourseGameInfoData, notify)) return StoreUnseenResult({.notifyConquestCourseEnd = notify});
    // Reached only when the ended hole is the current game. The last argument tells whether there
    // were rewards, not how many.
    ReportLogManager::LogGolfCourseOccupy(notify->courseid(), notify->hole(), notify->stroke(), notify->par(),
                                          notify->ispass(), notify->rewards_size() > 0);
    StoreAndRaise(notifyConquestCourseEnd, notify, ActionManager::LGMatch::OnNotifyConquestCourseEnd);
}

// ── birdies ──

void LGMatchManager::OnNotifyMatchBirdieInfo(const std::shared_ptr<NotifyMatchBirdieInfo>& notify) {
    // Without info, the previous matchBirdieInfoData stays and no event is raised; the weekly
    // handler raises its event in either case.
    if (!notify->has_info()) return;
    matchBirdieInfoData = PartOf(notify, &NotifyMatchBirdieInfo::has_info, &NotifyMatchBirdieInfo::mutable_info);
    ActionManager::LGMatch::OnNotifyMatchBirdieInfo.Raise(*notify);
}
void LGMatchManager::OnNotifyMatchBirdieStrike(const std::shared_ptr<proto::NotifyMatchBirdieStrike>& notify) {
    StoreSoloStrike(matchBirdieGameInfoData, unfinishedBirdieStage_, notifyMatchBirdieStrike, notify,
                    ActionManager::LGMatch::OnNotifyMatchBirdieStrike);
}
void LGMatchManager::OnNotifyMatchBirdieEnd(const std::shared_ptr<proto::NotifyMatchBirdieEnd>& notify) {
    // Done even when the stage isn't current, so that the player isn't led back to a stage that
    // has ended.
    if (notify->vsid() == unfinishedBirdieStage_.vsId) unfinishedBirdieStage_ = {};
    if (!IsSameGame(matchBirdieGameInfoData, notify)) return StoreUnseenResult({.notifyMatchBirdieEnd = notify});
    StoreAndRaise(notifyMatchBirdieEnd, notify, ActionManager::LGMatch::OnNotifyMatchBirdieEnd);
}

// The header declares this instantiation as extern, so other sources rely on the definitions
// generated here.
template class Singleton<LGMatchManager>;
