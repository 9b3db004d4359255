/*
 * Polls the connection from a repeating tween: a good check clears the count of failures, a bad
 * one raises it, and the one that reaches the limit ends the polling.
 */
#include "core/NetworkManager.h"

#include "core/AppCallbacks.h"
#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "core/i18nManager.h"

void NetworkManager::StartNetworkHeart() {
    GolfDebug::Log("NetworkManager , StartNetworkHeart");
    if (isStartNetworkHeart) return;
    isStartNetworkHeart = true;
    heartSequence.Kill();
    kickTimesNow = 0;
    heartSequence = Tweens::NewSequence();
    heartSequence.AppendInterval(networkHeartDeltaTime).AppendCallback([this] { CheckNetwork(); }).SetLoops(kEndless);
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
    // With a limit of 2, one failure makes 1 and returns; a second in a row makes 2 and kicks.
    if (++kickTimesNow < kickTimesMax) return;
    kickTimesNow = 0;
    KickPlayer();
}

void NetworkManager::KickPlayer() {
    GolfDebug::Log("NetworkManager , KickPlayer");
    TheAppCallbacks().ShowTip(i18nManager::i18n("cs_network_lost"));
    // Clears the started flag too, without which the next StartNetworkHeart would return early.
    StopNetworkHeart();
    TheAppCallbacks().ShowLoadingUI();
}
