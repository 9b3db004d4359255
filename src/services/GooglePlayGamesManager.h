// The sign-in to the device's platform. It returns the id by which the league identifies the player. There is no
// platform yet: each data folder has an id of its own, and drive files can choose other results.
#pragma once

#include <string>
#include <vector>

#include "core/Singleton.h"

class GooglePlayGamesManager : public Singleton<GooglePlayGamesManager> {
public:
    // In a later frame, or never, raises OnPlatformLoginSuccess or OnPlatformLoginFail of ActionManager::Login.
    void Login();
    const std::string& PlayerId() const { return playerId_; }  // the id from the last successful login; never log it

    // Takes the words after `answer sign-in` in a drive file: "as NAME", "fails", "blank", "silent" or "usual". Returns
    // false for others.
    bool ApplyLoginCommand(const std::vector<std::string>& words);

private:
    enum class SimulatedLogin { Default, ChosenId, Fails, BlankId, NoReply };
    SimulatedLogin simulatedLogin_ = SimulatedLogin::Default;
    std::string chosenId_, playerId_;
};
