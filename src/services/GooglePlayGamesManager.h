// The platform's sign-in. The league identifies the player by its id. There is no platform yet: each data folder has an
// id of its own, and drive files can choose other results.
#pragma once

#include <string>
#include <vector>

#include "core/Singleton.h"

class GooglePlayGamesManager : public Singleton<GooglePlayGamesManager> {
public:
    // In a later frame, or never, raises OnPlatformLoginSuccess or OnPlatformLoginFail of ActionManager::Login.
    void Login();
    const std::string& PlayerId() const { return playerId_; }  // of the last successful login; never log it

    // Takes the words after `answer sign-in` in a drive file: "as NAME", "fails", "blank", "silent" or "usual". Returns
    // false for others.
    bool Set(const std::vector<std::string>& words);

private:
    enum class Mood { Usual, As, Fails, Blank, Silent };
    Mood mood_ = Mood::Usual;
    std::string name_, playerId_;
};
