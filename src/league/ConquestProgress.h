// The player's progress on a conquest course. Call Of() again in each frame: it points into records that change.
#pragma once

#include "league/economy/ConquestRules.h"
#include "protocol/Messages.h"

struct ConquestProgress {
    const ConfPvpConquestCourse* course = nullptr;
    const proto::ConquestCourse* record = nullptr;  // null: the player has never begun the course

    static ConquestProgress Of(const ConfPvpConquestCourse& course);

    int PassedHoles() const { return record ? record->hole() : 0; }
    bool IsConquered() const { return record && ConquestRules::IsConquered(*course, PassedHoles()); }
    bool IsRewardClaimed() const { return record && record->rewardtime() > 0; }

    // ── the car's journey from the last passed hole to the next one ──
    bool IsTravelling() const;
    std::int64_t MillisecondsToArrival() const;
    float TravelProgress(std::string* errorText = nullptr) const;  // from 0 to 1; see ConquestRules::TravelProgress

    static bool IsOpen(int courseId);
};
