// How the local services behave: the web backend, the log and country servers, the store and the videos. Tests, drive
// files and the console of `./play --serve` choose it. The game only sees their replies, as with real ones.
#pragma once

#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "services/ActivityManager.h"

// The names are also the words that select them. `broken` alternates between half a reply, wrong types, absurd numbers
// and endless text.
NAMED_ENUM(ServiceHealth, up, down, slow, broken);
// `closed`: the player closes the video before the reward. `none`: there is no video. `broken`: it can't be shown.
// `twice`: each event is raised twice.
NAMED_ENUM(VideoOutcome, rewarded, closed, none, broken, twice);

struct LocalServiceBehavior {
    // ── the web ──
    ServiceHealth webHealth = ServiceHealth::up;
    double webDelaySeconds = 0;  // delay of each reply while `webHealth` is slow
    int updateKind = 0;          // a GameUpdateType; 0: no update
    std::string updateText, updateAddress;
    bool banned = false;
    bool blockedRegion = false;
    bool adsOff = false;
    bool developerTools = false;
    std::vector<ActivityData> activities;  // empty: the web backend's calendar decides
    std::string country = "US";

    struct Mail {
        std::string title, text, rewards;
    };
    std::vector<Mail> mails;  // new mails for all players, until the backend has saved them

    // ── the store ──
    ServiceHealth storeHealth = ServiceHealth::up;
    double storeDelaySeconds = 0;
    bool storeRepeatsEvents = false;      // each event is raised twice
    bool storeDefersNextPayment = false;  // the next payment is deferred
    bool storeDeliversDeferred = false;   // deferred payments arrive with the next delivery

    std::optional<VideoOutcome> videoOutcome;  // not set: the player decides

    // Takes the words after `answer` in a drive file. Returns false for unknown words.
    //     web up, down, slow SECONDS, broken     store up, down, slow SECONDS
    //     store twice, later, paid               the three flags of the store above, in this order
    //     video rewarded, closed, none, broken, twice
    //     reach none, mobile, local              the network that the device reports
    //     update KIND "text" address             a GameUpdateType
    //     activity christmas 1766620800          an activity and its end, in Unix seconds
    //     mail "title" "text" 1:2:10             a mail with rewards
    //     country CH
    //     banned, blocked-region, ads-off, developer-tools
    bool ApplyCommand(const std::vector<std::string>& words);
};

LocalServiceBehavior& TheLocalServiceBehavior();
// Lock this mutex to use TheLocalServiceBehavior on another thread, as the web backend does. `ApplyCommand` locks it
// itself.
std::mutex& TheLocalServiceBehaviorMutex();
