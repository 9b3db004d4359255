#include "services/LocalAnswers.h"

#include <sstream>

LocalAnswers& TheLocalAnswers() {
    static LocalAnswers& answers = *new LocalAnswers;
    return answers;
}

bool LocalAnswers::Set(const std::string& line) {
    std::istringstream words(line);
    std::string name, word;
    words >> name;
    if (name == "video") {
        words >> word;
        video = word == "closed" ? Video::ClosedEarly : word == "none" ? Video::NotToBeHad : Video::Rewarded;
        return word == "closed" || word == "none" || word == "rewarded";
    }
    if (name == "update") return bool(words >> updateKind >> updateText >> updateAddress);
    if (name == "activity") {
        ActivityData activity;
        words >> word >> activity.endtime;
        const auto id = EnumFromName<ActivityID>(word);
        if (!words || !id) return false;
        activity.activityID = *id;
        activities.push_back(activity);
        return true;
    }
    for (const auto& [known, flag] : {std::pair{"banned", &banned},
                                      {"blocked-region", &blockedRegion},
                                      {"ads-off", &adsOff},
                                      {"developer-tools", &developerTools}}) {
        if (name == known) return *flag = true;
    }
    return false;
}
