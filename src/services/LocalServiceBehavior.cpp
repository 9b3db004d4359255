/*
 * Keeps one shared set of replies for the local services and changes it by commands made of words.
 * ApplyCommand holds the mutex while it looks up the first word and sets the matching fields, so a
 * thread that takes the same mutex sees a command whole or not at all. Both objects are reached
 * through functions that create them on first use.
 */
#include "services/LocalServiceBehavior.h"

#include <algorithm>

#include "core/Text.h"
#include "engine/base/Device.h"
#include "engine/base/Unicode.h"

namespace {
// Writes to its two outputs only when the words are valid, so a refused one leaves both as they
// were. The seconds are read for slow alone: "slow 2.5" sets a delay of 2.5, while "up" sets it
// back to 0.
bool ParseServiceHealth(const std::string& word, const std::string& seconds, ServiceHealth& mood,
                        double& delaySeconds) {
    const auto namedMood = EnumFromName<ServiceHealth>(word);
    float number = 0;
    if (!namedMood || (*namedMood == ServiceHealth::slow && (!TryParse(seconds, number) || number < 0))) return false;
    mood = *namedMood;
    delaySeconds = number;
    return true;
}
}  // namespace

LocalServiceBehavior& TheLocalServiceBehavior() {
    // Never deleted, so that a thread still running at exit can't meet a destroyed object. The
    // same goes for the mutex.
    static LocalServiceBehavior& behavior = *new LocalServiceBehavior;
    return behavior;
}

std::mutex& TheLocalServiceBehaviorMutex() {
    static std::mutex& mutex = *new std::mutex;
    return mutex;
}

bool LocalServiceBehavior::ApplyCommand(const std::vector<std::string>& words) {
    if (!std::ranges::all_of(words, IsUtf8)) return false;
    const std::lock_guard lock(TheLocalServiceBehaviorMutex());
    // A missing word reads as an empty one, so a short command can't index past the end.
    const auto word = [&](std::size_t index) { return index < words.size() ? words[index] : ""; };
    const std::string name = word(0);
    if (name == "web") return ParseServiceHealth(word(1), word(2), webHealth, webDelaySeconds);
    if (name == "store") {
        for (const auto& [option, flag] : {std::pair{"twice", &storeRepeatsEvents},
                                           {"later", &storeDefersNextPayment},
                                           {"paid", &storeDeliversDeferred}}) {
            // The assignment is also the result: true. No command turns such a flag off again.
            if (word(1) == option) return *flag = true;
        }
        // "broken" is a valid ServiceHealth, so it must be refused here before it is parsed; the
        // store has no such state.
        return word(1) != "broken" && ParseServiceHealth(word(1), word(2), storeHealth, storeDelaySeconds);
    }
    if (name == "video") {
        // An unknown word clears the outcome, which leaves the decision to the player.
        videoOutcome = EnumFromName<VideoOutcome>(word(1));
        return videoOutcome.has_value();
    }
    if (name == "update") {
        updateText = word(2);
        updateAddress = word(3);
        return TryParse(word(1), updateKind);
    }
    if (name == "reach") {
        for (const auto& [option, reachability] : {std::pair{"none", NetworkReachability::None},
                                                   {"mobile", NetworkReachability::Mobile},
                                                   {"local", NetworkReachability::Local}}) {
            if (word(1) != option) continue;
            // This changes what Device reports, not a field of this struct.
            Device::Info().reachability = reachability;
            return true;
        }
        return false;
    }
    if (name == "activity") {
        const auto id = EnumFromName<ActivityID>(word(1));
        int endSeconds = 0;
        if (!id || !TryParse(word(2), endSeconds)) return false;
        // Appends, so naming the same activity twice gives two entries.
        activities.push_back({*id, endSeconds});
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
    for (const auto& [option, flag] : {std::pair{"banned", &banned},
                                       {"blocked-region", &blockedRegion},
                                       {"ads-off", &adsOff},
                                       {"developer-tools", &developerTools}}) {
        if (name == option) return *flag = true;
    }
    return false;
}
