/*
 * Chooses among a message's "|"-separated variants by the time each was last shown, which the
 * career's cdTime stores.
 */
#include "facade/NewsText.h"

#include <vector>

#include "core/GameConst.h"
#include "core/RandUtil.h"
#include "core/Text.h"
#include "data/conf/ConfStory.h"
#include "data/save/DataManager.h"
#include "data/save/Role.h"

std::string PickNewsText(const ConfMainMsg& message) {
    const auto variants = Split(message.Content.Text(), "|");
    const auto& role = DataManager::Instance().roleData;
    // Message 3, variant 2 gets JOKE + 302. Keys of neighbouring messages stay apart while a
    // message has at most 100 variants.
    const auto cooldownKey = [&](int variant) { return GameCD::JOKE + message.Id * 100 + variant; };
    std::vector<int> oldestVariants;
    DateTime oldestTime;
    for (int variant = 0; variant < static_cast<int>(variants.size()); ++variant) {
        const DateTime lastShown = role ? role->cdTime.Get(cooldownKey(variant)) : DateTime();
        // An older time restarts the list, an equal one joins it: days 5, 3, 3 leave variants 1
        // and 2.
        if (oldestVariants.empty() || lastShown < oldestTime) {
            oldestVariants.clear();
            oldestTime = lastShown;
        }
        if (lastShown == oldestTime) oldestVariants.push_back(variant);
    }
    const int chosen = oldestVariants[RandUtil::Range(0, static_cast<int>(oldestVariants.size()))];
    if (role) role->cdTime[cooldownKey(chosen)] = role->today;
    return variants[chosen];
}
