#include "services/GooglePlayGamesManager.h"

#include "core/ActionManager.h"
#include "core/FibraUtil.h"
#include "services/PersistentId.h"

namespace {
constexpr const char* kPlayerIdKey = "PlatformPlayerId";
}  // namespace

void GooglePlayGamesManager::Login() {
    FibraUtil::RunNextFrame([this] {
        switch (mood_) {
            case SimulatedLogin::Silent: return;
            case SimulatedLogin::Fails: return ActionManager::Login::OnPlatformLoginFail.Raise();
            case SimulatedLogin::Usual: playerId_ = PersistentId(kPlayerIdKey); break;
            case SimulatedLogin::As: playerId_ = name_; break;
            case SimulatedLogin::Blank: playerId_.clear(); break;
        }
        ActionManager::Login::OnPlatformLoginSuccess.Raise();
    });
}

bool GooglePlayGamesManager::Set(const std::vector<std::string>& words) {
    const std::string word = words.empty() ? "" : words[0];
    const bool named = word == "as" && words.size() == 2;
    for (const auto& [known, mood] : {std::pair{"usual", SimulatedLogin::Usual},
                                      {"fails", SimulatedLogin::Fails},
                                      {"blank", SimulatedLogin::Blank},
                                      {"silent", SimulatedLogin::Silent}}) {
        if (word != known) continue;
        mood_ = mood;
        return true;
    }
    if (!named) return false;
    mood_ = SimulatedLogin::As;
    name_ = words[1];
    return true;
}
