/*
 * Connects the league's incoming notifications to their handlers, which run later, when a push
 * arrives. Pushes about games and contests go straight to a method of LGMatchManager, through a
 * helper that filters by result code. The end of a green match takes a longer way, since it may
 * need a report to the server or a new fetch. Data changes and being kicked out go to other
 * managers.
 */
#include "league/Pushes.h"

#include <proto/proto_conquest_course.pb.h>
#include <proto/proto_match_1v1.pb.h>
#include <proto/proto_match_birdie.pb.h>
#include <proto/proto_match_green.pb.h>
#include <proto/proto_match_weekly.pb.h>

#include "league/LG.h"

namespace {
// Pushes about games and contests are ignored unless their code is SUCCESS.
template <class Manager, class Notify>
void BindToMatchManager(void (Manager::*receiver)(const std::shared_ptr<Notify>&)) {
    // The message type is deduced from the method's parameter, so a method cannot be bound to the
    // wrong push. The lambda copies the method pointer, because it runs long after this function
    // has returned, and looks up LG::Match() anew for each push.
    LG::Network().RegNotify<Notify>([receiver](proto::RetCode code, const auto& notify) {
        if (code == proto::SUCCESS) (LG::Match().*receiver)(notify);
    });
}

// The game that has ended may be unknown here, because the login did not resume it. It is then fetched, because its
// screen shows the result.
void OnGreenEnd(proto::RetCode code, const std::shared_ptr<proto::NotifyMatchGreenEnd>& notify) {
    if (code != proto::SUCCESS) return;
    LGMatchManager& match = LG::Match();
    // This must come first, because the checks below read the state that it leaves.
    match.OnNotifyMatchGreenEnd(notify);
    if (match.matchGreenGameInfoData || match.GreenRequestPending()) return;
    // A result that the player has already seen is only reported as read, not fetched again.
    if (match.HasSeenResult(notify->vsid())) return LG::Network().SendHaveRead(notify->vsid(), 0);
    match.RefreshGreenMatch([](auto&&...) {});
}
}  // namespace

void RegisterNotifications() {
    // Failed codes are passed on here, unlike for the game pushes, so OnNotifyDataChange has to
    // deal with them.
    LG::Network().RegNotify<proto::NotifyDataChange>(
        [](proto::RetCode code, const auto& notify) { LG::Data().OnNotifyDataChange(code, *notify); });
    LG::Socket().RegisterNotificationHandler(proto::ID_NOTIFY_KICK_OUT,
                                             [](auto&&...) { LG::Login().KickPlayerByGameServer(); });
    BindToMatchManager(&LGMatchManager::OnNotifyMatch1V1Start);
    BindToMatchManager(&LGMatchManager::OnNotifyMatch1V1Cancel);
    BindToMatchManager(&LGMatchManager::OnNotifyMatch1V1Strike);
    BindToMatchManager(&LGMatchManager::OnNotifyMatch1V1End);
    BindToMatchManager(&LGMatchManager::OnNotifyMatch1V1Playoff);
    BindToMatchManager(&LGMatchManager::OnNotifyMatchWeeklyStrike);
    BindToMatchManager(&LGMatchManager::OnNotifyMatchWeeklyInfo);
    BindToMatchManager(&LGMatchManager::OnNotifyMatchWeeklyHoleEnd);
    BindToMatchManager(&LGMatchManager::OnNotifyMatchWeeklyEnd);
    BindToMatchManager(&LGMatchManager::OnNotifyConquestCourseStrike);
    BindToMatchManager(&LGMatchManager::OnNotifyConquestCourseEnd);
    BindToMatchManager(&LGMatchManager::OnNotifyMatchBirdieInfo);
    BindToMatchManager(&LGMatchManager::OnNotifyMatchBirdieStrike);
    BindToMatchManager(&LGMatchManager::OnNotifyMatchBirdieEnd);
    BindToMatchManager(&LGMatchManager::OnNotifyMatchGreenInfo);
    // Bound without the helper, because OnGreenEnd checks the code itself and does more than call
    // one method.
    LG::Network().RegNotify<proto::NotifyMatchGreenEnd>(&OnGreenEnd);
}
