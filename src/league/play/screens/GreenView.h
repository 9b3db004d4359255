// The green from above while the player putts: first the preview, then the roll, and the score when the ball drops. A
// putt that is too fast is shown by ShotShow instead.
#pragma once

#include "league/play/screens/FightPart.h"
#include "league/play/screens/PuttPreview.h"

class GreenView final : public FightPart {
public:
    Field<Group> greenDarkBgImage{this, "greenDarkBgImage"};  // everything in this view
    Field<PuttPreview> puttPreview{this, "puttPreview"};
    Field<ClipPlayer> scoreAnim{this, "scoreAnim"};  // the widget ScoreWord

    void Enter();  // shows the green at the start of a turn
    void Leave();
    void Aim(float pull, float angle);
    bool IsSpeedTooFast() const { return isSpeedTooFast_; }
    bool IsInHole() const { return isInHole_; }                           // true: the aimed putt will drop
    SentSwing SwingToSend() const { return puttPreview->SwingToSend(); }  // the aimed putt, as it is sent to the server
    void Roll(std::function<void()> onRolled);                            // shows the roll of the aimed putt
    void Clear() override;

private:
    void ShowScore(int overPar);
    bool isSpeedTooFast_ = false, isInHole_ = false;
    Sequence greenBallScrollSeq_;
};
