#include "services/LocalServiceBehavior.h"

#include <algorithm>

#include "core/Text.h"
#include "engine/base/Device.h"
#include "engine/base/Letters.h"

namespace {
bool ParseServiceMood(const std::string& word, const std::string& seconds, ServiceMood& mood, double& slow) {
    const auto found = EnumFromName<ServiceMood>(word);
    float number = 0;
    if (!found || (*found == ServiceMood::slow && (!TryParse(seconds, number) || number < 0))) return false;
    mood = *found;
    slow = number;
    return true;
}
}  // namespace

LocalServiceBehavior& TheLocalServiceBehavior() {
    static LocalServiceBehavior& answers = *new LocalServiceBehavior;
    return answers;
}

std::mutex& TheServiceBehaviorMutex() {
    static std::mutex& mutex = *new std::mutex;
    return mutex;
}

bool LocalServiceBehavior::Set(const std::vector<std::string>& words) {
    if (!std::ranges::all_of(words, IsUtf8)) return false;
    const std::lock_guard lock(TheServiceBehaviorMutex());
    const auto word = [&](std::size_t index) { return index < words.size() ? words[index] : ""; };
    const std::string name = word(0);
    if (name == "web") return ParseServiceMood(word(1), word(2), web, webDelaySeconds);
    if (name == "store") {
        for (const auto& [known, flag] : {std::pair{"twice", &storeRepeatsEvents},
                                          {"later", &storeDefersNextPayment},
                                          {"paid", &storeDeliversDeferred}}) {
            if (word(1) == known) return *flag = true;
        }
        return word(1) != "broken" && ParseServiceMood(word(1), word(2), store, storeDelaySeconds);
    }
    if (name == "video") {
        video = EnumFromName<VideoOutcome>(word(1));
        return video.has_value();
    }
    if (name == "update") {
        updateText = word(2);
        updateAddress = word(3);
        return TryParse(word(1), updateKind);
    }
    if (name == "reach") {
        for (const auto& [known, reach] : {std::pair{"none", NetworkReachability::None},
                                           {"mobile", NetworkReachability::Mobile},
                                           {"local", NetworkReachability::Local}}) {
            if (word(1) != known) continue;
            Device::Info().reachability = reach;
            return true;
        }
        return false;
    }
    if (name == "activity") {
        const auto id = EnumFromName<ActivityID>(word(1));
        int end = 0;
        if (!id || !TryParse(word(2), end)) return false;
        activities.push_back({*id, end});
        return true;
    }
    if (name == "mail") {
        if (word(1).empty()) return false;
        mails.push_back({word(1), word(2), word(3)});
        return true;
    }
    if (name == "country") {
        country = word(1);
        return !country.empty();
    }
    for (const auto& [known, flag] : {std::pair{"banned", &banned},
                                      {"blocked-region", &blockedRegion},
                                      {"ads-off", &adsOff},
                                      {"developer-tools", &developerTools}}) {
        if (name == known) return *flag = true;
    }
    return false;
}
