#include "league/Pushes.h"

#include "league/LG.h"

namespace {
// Pushes about games and contests are ignored unless their code is SUCCESS.
template <class Manager, class Notify>
void Bind(void (Manager::*receiver)(const std::shared_ptr<Notify>&)) {
    LG::Network().RegNotify<Notify>([receiver](proto::RetCode code, const auto& notify) {
        if (code == proto::SUCCESS) (LG::Match().*receiver)(notify);
    });
}

// The game that has ended may be unknown here, because the login did not resume it. It is then fetched, because its
// screen shows the result.
void OnGreenEnd(proto::RetCode code, const std::shared_ptr<proto::NotifyMatchGreenEnd>& notify) {
    if (code != proto::SUCCESS) return;
    LGMatchManager& match = LG::Match();
    match.OnNotifyMatchGreenEnd(notify);
    if (match.matchGreenGameInfoData || match.GreenRequestPending()) return;
    if (match.HasSeenResult(notify->vsid())) return LG::Network().SendHaveRead(notify->vsid(), 0);
    match.RefreshGreenMatch([](auto&&...) {});
}
}  // namespace

void RegisterNotifications() {
    LG::Network().RegNotify<proto::NotifyDataChange>(
        [](proto::RetCode code, const auto& notify) { LG::Data().OnNotifyDataChange(code, *notify); });
    LG::Socket().RegisterNotificationHandler(proto::ID_NOTIFY_KICK_OUT,
                                             [](auto&&...) { LG::Login().KickPlayerByGameServer(); });
    Bind(&LGMatchManager::OnNotifyMatch1V1Start);
    Bind(&LGMatchManager::OnNotifyMatch1V1Cancel);
    Bind(&LGMatchManager::OnNotifyMatch1V1Strike);
    Bind(&LGMatchManager::OnNotifyMatch1V1End);
    Bind(&LGMatchManager::OnNotifyMatch1V1Playoff);
    Bind(&LGMatchManager::OnNotifyMatchWeeklyStrike);
    Bind(&LGMatchManager::OnNotifyMatchWeeklyInfo);
    Bind(&LGMatchManager::OnNotifyMatchWeeklyHoleEnd);
    Bind(&LGMatchManager::OnNotifyMatchWeeklyEnd);
    Bind(&LGMatchManager::OnNotifyConquestCourseStrike);
    Bind(&LGMatchManager::OnNotifyConquestCourseEnd);
    Bind(&LGMatchManager::OnNotifyMatchBirdieInfo);
    Bind(&LGMatchManager::OnNotifyMatchBirdieStrike);
    Bind(&LGMatchManager::OnNotifyMatchBirdieEnd);
    Bind(&LGMatchManager::OnNotifyMatchGreenInfo);
    LG::Network().RegNotify<proto::NotifyMatchGreenEnd>(&OnGreenEnd);
}
