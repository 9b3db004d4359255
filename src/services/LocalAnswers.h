// How our own services behave: the web backend, the log and country servers, the store and the videos. Tests, drive
// files and the console of `./play --serve` choose it. The game sees only the replies, as it would those of real ones.
#pragma once

#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "services/ActivityManager.h"

// The names are also the words that select them. `broken` sends by turns half a reply, wrong types, absurd numbers and
// endless text.
NAMED_ENUM(ServiceMood, up, down, slow, broken);
// `closed`: the player closes the video before the reward. `none`: there is no video. `broken`: it can't be shown.
// `twice`: each event is raised twice.
NAMED_ENUM(VideoOutcome, rewarded, closed, none, broken, twice);

struct LocalAnswers {
    // ── the web ──
    ServiceMood web = ServiceMood::up;
    double webSeconds = 0;  // delay of each reply when slow
    int updateKind = 0;     // 0: no update
    std::string updateText, updateAddress;
    bool banned = false;
    bool blockedRegion = false;
    bool adsOff = false;
    bool developerTools = false;
    std::vector<ActivityData> activities;  // empty: the backend's calendar decides
    std::string country = "US";

    struct Mail {
        std::string title, text, rewards;
    };
    std::vector<Mail> mails;  // new mails for all players, until the backend has saved them

    // ── the store ──
    ServiceMood store = ServiceMood::up;
    double storeSeconds = 0;
    bool storeTwice = false;  // each event is raised twice
    bool storeLater = false;  // the next payment is deferred
    bool storePaid = false;   // deferred payments arrive with the next delivery

    std::optional<VideoOutcome> video;  // not set: the player decides

    // Takes the words after `answer` in a drive file:
    //     web up, down, slow SECONDS, broken          update 2 "text" address        activity christmas 1766620800
    //     store up, down, slow SECONDS, twice, later, paid                           mail "title" "text" 1:2:10
    //     video rewarded, closed, none, broken, twice                                country CH
    //     reach none, mobile, local (the device’s)    banned, blocked-region, ads-off, developer-tools
    // Returns false for unknown words.
    bool Set(const std::vector<std::string>& words);
};

LocalAnswers& TheLocalAnswers();
// Locked by the web backend, which replies on another thread, and by Set.
std::mutex& TheAnswersMutex();
