/*
 * Simulates the platform's sign-in: ApplyLoginCommand chooses the outcome, and Login delivers it
 * through ActionManager's events in the next frame.
 */
#include "services/GooglePlayGamesManager.h"

#include "core/ActionManager.h"
#include "core/FibraUtil.h"
#include "services/PersistentId.h"

namespace {
constexpr const char* kPlayerIdKey = "PlatformPlayerId";
}  // namespace

void GooglePlayGamesManager::Login() {
    FibraUtil::RunNextFrame([this] {
        // Read when the frame comes, so a command given after Login but before then still counts.
        // The id is set before the success event, whose listeners can thus read it; a failure
        // leaves the previous id.
        switch (simulatedLogin_) {
            case SimulatedLogin::NoReply: return;
            case SimulatedLogin::Fails: return ActionManager::Login::OnPlatformLoginFail.Raise();
            case SimulatedLogin::Default: playerId_ = PersistentId(kPlayerIdKey); break;
            case SimulatedLogin::ChosenId: playerId_ = chosenId_; break;
            case SimulatedLogin::BlankId: playerId_.clear(); break;
        }
        ActionManager::Login::OnPlatformLoginSuccess.Raise();
    });
}

bool GooglePlayGamesManager::ApplyLoginCommand(const std::vector<std::string>& words) {
    const std::string word = words.empty() ? "" : words[0];
    const bool named = word == "as" && words.size() == 2;
    for (const auto& [option, login] : {std::pair{"usual", SimulatedLogin::Default},
                                        {"fails", SimulatedLogin::Fails},
                                        {"blank", SimulatedLogin::BlankId},
                                        {"silent", SimulatedLogin::NoReply}}) {
        if (word != option) continue;
        simulatedLogin_ = login;
        return true;
    }
    // "as Ann" gets here and chooses the id "Ann"; "as" alone is refused and changes nothing.
    if (!named) return false;
    simulatedLogin_ = SimulatedLogin::ChosenId;
    chosenId_ = words[1];
    return true;
}
