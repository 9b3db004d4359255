// The green from above while the player putts: what the putt will do, and then the roll itself with what it was worth.
#pragma once

#include "league/play/screens/FightPart.h"
#include "league/play/screens/PuttPreview.h"

class GreenView final : public FightPart {
public:
    Field<Group> greenDarkBgImage{this, "greenDarkBgImage"};  // all of it
    Field<PuttPreview> puttPreview{this, "puttPreview"};
    Field<ClipPlayer> scoreAnim{this, "scoreAnim"};  // a ScoreWord

    void Enter();  // a turn on the green begins
    void Leave();
    void Aim(float pull, float angle);
    bool IsSpeedTooFast() const { return isSpeedTooFast_; }
    bool IsInHole() const { return isInHole_; }             // that putt drops
    SentSwing Sent() const { return puttPreview->Sent(); }  // of the latest aim
    void Roll(std::function<void()> rolled);                // what was aimed, as it will come
    void Clear() override;

private:
    void Cheer(int overPar);
    bool isSpeedTooFast_ = false, isInHole_ = false;
    Sequence greenBallScrollSeq_;
};
