/*
 * Translates a command, already split into words, into the fields of one shared LocalAnswers
 * object; only "network" changes the device's info instead. The first word selects the field, and
 * the result tells whether the command was understood.
 */
#include "services/LocalAnswers.h"

#include "core/Text.h"
#include "engine/base/Device.h"

LocalAnswers& TheLocalAnswers() {
    static LocalAnswers& answers = *new LocalAnswers;
    return answers;
}

bool LocalAnswers::Set(const std::vector<std::string>& words) {
    // Missing words read as empty, so the branches below need no length checks.
    const auto word = [&](std::size_t index) { return index < words.size() ? words[index] : ""; };
    const std::string name = word(0);
    if (name == "video") {
        const std::string outcome = word(1);
        video = outcome == "closed" ? Video::ClosedEarly : outcome == "none" ? Video::NotToBeHad : Video::Rewarded;
        return outcome == "closed" || outcome == "none" || outcome == "rewarded";
    }
    if (name == "update") {
        updateText = word(2);
        updateAddress = word(3);
        return TryParse(word(1), updateKind);
    }
    if (name == "network") {
        Device::Info().reach = word(1) == "none" ? Reach::None : Reach::Local;
        return word(1) == "none" || word(1) == "there";
    }
    if (name == "activity") {
        const auto id = EnumFromName<ActivityID>(word(1));
        int end = 0;
        // Both words are checked before anything is added, so a refused command leaves the list as
        // it was.
        if (!id || !TryParse(word(2), end)) return false;
        activities.push_back({*id, end});
        return true;
    }
    for (const auto& [known, flag] : {std::pair{"banned", &banned},
                                      {"blocked-region", &blockedRegion},
                                      {"ads-off", &adsOff},
                                      {"developer-tools", &developerTools}}) {
        // The assignment is also the result: it switches the flag on and returns true.
        if (name == known) return *flag = true;
    }
    return false;
}
