// How far the player has come on a conquest course, read from his records at each call: they change in place.
#pragma once

#include "league/economy/ConquestRules.h"
#include "protocol/Messages.h"

struct ConquestProgress {
    const ConfPvpConquestCourse* course = nullptr;
    const proto::ConquestCourse* record = nullptr;  // null: never begun. Not to be kept over a frame

    static ConquestProgress Of(const ConfPvpConquestCourse& course);

    int Passed() const { return record ? record->hole() : 0; }
    bool Conquered() const { return record && ConquestRules::IsConquered(*course, Passed()); }
    bool Claimed() const { return record && record->rewardtime() > 0; }

    // ── the way from the hole passed last to the next one ──
    bool Travelling() const;
    std::int64_t TimeLeft() const;                          // milliseconds
    float TravelShare(std::string* fault = nullptr) const;  // from 0 to 1; see ConquestRules::TravelProgress

    static bool IsOpen(int courseId);
};
