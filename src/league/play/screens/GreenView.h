// The green from above while the player putts: the line that the putt will take, the slope, the hole, and the roll.
#pragma once

#include "league/play/screens/FightPart.h"

class GreenView final : public FightPart {
public:
    void Enter();  // a turn on the green begins
    void Leave();
    void Aim(float pull, float angle);
    bool IsSpeedTooFast() const;
    bool IsInHole() const;                    // that putt drops
    SentSwing Sent() const;                   // of the latest aim
    void Roll(std::function<void()> rolled);  // what was aimed, as it will come
    void Clear() override;
};
