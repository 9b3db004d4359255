// What our own services say: the web backend, the log and country servers, the store and the videos. Tests, drive files
// and the console of `./play --serve` choose; nothing of the game reads it, so each answer comes the whole way.
#pragma once

#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "services/ActivityManager.h"

// Names are the words that choose them. `broken` gives half a reply, wrong kinds, absurd numbers, endless text, in
// turn.
NAMED_ENUM(ServiceMood, up, down, slow, broken);
// `none`: not to be had. `closed`: by the player, before the reward. `twice`: each event comes two times.
NAMED_ENUM(VideoOutcome, rewarded, closed, none, broken, twice);

struct LocalAnswers {
    // ── the web ──
    ServiceMood web = ServiceMood::up;
    double webSeconds = 0;  // how slow
    int updateKind = 0;     // 0: no update
    std::string updateText, updateAddress;
    bool banned = false;
    bool blockedRegion = false;
    bool adsOff = false;
    bool developerTools = false;
    std::vector<ActivityData> activities;  // in place of those of the calendar
    std::string country = "US";

    struct Mail {
        std::string title, text, rewards;
    };
    std::vector<Mail> mails;  // new ones for everybody; the backend takes them over

    // ── the store ──
    ServiceMood store = ServiceMood::up;
    double storeSeconds = 0;
    bool storeTwice = false;  // each event comes two times
    bool storeLater = false;  // the next payment is only promised
    bool storePaid = false;   // ... and has come now

    std::optional<VideoOutcome> video;  // none: the player decides

    // The words of `answer` in a drive file:
    //     web up, down, slow SECONDS, broken          update 2 "text" address        activity christmas 1766620800
    //     store up, down, slow SECONDS, twice, later, paid                           mail "title" "text" 1:2:10
    //     video rewarded, closed, none, broken, twice                                country CH
    //     reach none, mobile, local (the device’s)    banned, blocked-region, ads-off, developer-tools
    // False for what it does not know.
    bool Set(const std::vector<std::string>& words);
};

LocalAnswers& TheLocalAnswers();
// Held by the backend, which answers on another thread, and while the words above choose.
std::mutex& TheAnswersMutex();
