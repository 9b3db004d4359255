// What the green's screen shares with two others: the screen from which it was opened, and the result window.
#pragma once

#include "league/screens/HoleTransitions.h"
#include "protocol/MessageCatalogue.h"

// The screen from which the green was opened and to which the player returns. It is found by its class name,
// LGGreenChallengeEnterUI.
class GreenStartScreen {
public:
    virtual ~GreenStartScreen() = default;
    virtual bool CanUseBattleAnimTarget() const = 0;
    virtual ShrinkTarget BattleAnimTarget() const = 0;  // the start button
    virtual void SetReturningFromBattle(bool returning) = 0;
    virtual void RefreshAfterBattle() = 0;
};

struct LGGreenChallengeEndUIProperties final : WindowProperties {
    LGGreenChallengeEndUIProperties() = default;
    LGGreenChallengeEndUIProperties(std::shared_ptr<proto::NotifyMatchGreenEnd> result, std::function<void()> confirm)
        : Result(std::move(result)), Confirm(std::move(confirm)) {}
    std::shared_ptr<proto::NotifyMatchGreenEnd> Result;
    std::function<void()> Confirm;
};
