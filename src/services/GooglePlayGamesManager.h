// The platform's sign-in, which tells the league who plays. Without a platform each data folder has an id of its own;
// drive files choose other answers.
#pragma once

#include <string>
#include <vector>

#include "core/Singleton.h"

class GooglePlayGamesManager : public Singleton<GooglePlayGamesManager> {
public:
    // Ends, in a later frame or never, with OnPlatformLoginSuccess or OnPlatformLoginFail of ActionManager::Login.
    void Login();
    const std::string& PlayerId() const { return playerId_; }  // of the last one that succeeded; goes into no log

    // The words of `answer sign-in` in a drive file: "as NAME", "fails", "blank", "silent", "usual". False for others.
    bool Set(const std::vector<std::string>& words);

private:
    enum class Mood { Usual, As, Fails, Blank, Silent };
    Mood mood_ = Mood::Usual;
    std::string name_, playerId_;
};
