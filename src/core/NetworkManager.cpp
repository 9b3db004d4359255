#include "core/NetworkManager.h"

#include "core/GolfDebug.h"
#include "core/Ports.h"
#include "core/Utility.h"
#include "core/i18nManager.h"

void NetworkManager::StartNetworkHeart() {
    GolfDebug::Log("NetworkManager , StartNetworkHeart");
    if (isStartNetworkHeart) return;
    isStartNetworkHeart = true;
    heartSequence.Kill();
    kickTimesNow = 0;
    heartSequence = Tweens::NewSequence();
    heartSequence.Interval(networkHeartDeltaTime).Call([this] { CheckNetwork(); }).SetLoops(kEndless);
}

void NetworkManager::StopNetworkHeart() {
    GolfDebug::Log("NetworkManager , StopNetworkHeart");
    heartSequence.Kill();
    heartSequence = {};
    kickTimesNow = 0;
    isStartNetworkHeart = false;
}

void NetworkManager::CheckNetwork() {
    if (Utility::CheckInternet()) {
        kickTimesNow = 0;
        return;
    }
    GolfDebug::Log("NetworkManager , NetworkReachability.NotReachable");
    if (++kickTimesNow < kickTimesMax) return;
    kickTimesNow = 0;
    KickPlayer();
}

void NetworkManager::KickPlayer() {
    GolfDebug::Log("NetworkManager , KickPlayer");
    ThePorts().ShowTip(i18nManager::i18n("cs_network_lost"));
    StopNetworkHeart();
    ThePorts().ShowLoadingUI();
}
