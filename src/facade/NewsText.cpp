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
    const auto key = [&](int variant) { return GameCD::JOKE + message.Id * 100 + variant; };
    std::vector<int> oldest;
    DateTime last;
    for (int variant = 0; variant < static_cast<int>(variants.size()); ++variant) {
        const DateTime told = role ? role->cdTime.Get(key(variant)) : DateTime();
        if (oldest.empty() || told < last) {
            oldest.clear();
            last = told;
        }
        if (told == last) oldest.push_back(variant);
    }
    const int chosen = oldest[RandUtil::Range(0, static_cast<int>(oldest.size()))];
    if (role) role->cdTime[key(chosen)] = role->today;
    return variants[chosen];
}
