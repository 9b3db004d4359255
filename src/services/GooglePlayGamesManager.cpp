#include "services/GooglePlayGamesManager.h"

#include "core/ActionManager.h"
#include "core/FibraUtil.h"
#include "services/KeptId.h"

namespace {
constexpr const char* kOwnId = "PlatformPlayerId";
}  // namespace

void GooglePlayGamesManager::Login() {
    FibraUtil::RunNextFrame([this] {
        switch (mood_) {
            case Mood::Silent: return;
            case Mood::Fails: return ActionManager::Login::OnPlatformLoginFail.Raise();
            case Mood::Usual: playerId_ = KeptId(kOwnId); break;
            case Mood::As: playerId_ = name_; break;
            case Mood::Blank: playerId_.clear(); break;
        }
        ActionManager::Login::OnPlatformLoginSuccess.Raise();
    });
}

bool GooglePlayGamesManager::Set(const std::vector<std::string>& words) {
    const std::string word = words.empty() ? "" : words[0];
    const bool named = word == "as" && words.size() == 2;
    for (const auto& [known, mood] :
         {std::pair{"usual", Mood::Usual}, {"fails", Mood::Fails}, {"blank", Mood::Blank}, {"silent", Mood::Silent}}) {
        if (word != known) continue;
        mood_ = mood;
        return true;
    }
    if (!named) return false;
    mood_ = Mood::As;
    name_ = words[1];
    return true;
}
