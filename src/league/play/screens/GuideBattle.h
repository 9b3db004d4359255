// A new player's first match, in which the league's guide explains how to play. Only the controls for the next step are
// enabled, strokes off the green always go to their target, and a putt is only played if it will drop.
#pragma once

#include "engine/canvas/RectTransform.h"
#include "engine/scene/Field.h"
#include "league/play/GuideSteps.h"
#include "league/play/screens/FightPart.h"

class GuideBattle final : public FightPart {
public:
    Field<RectTransform> guideBestPower{this, "guideBestPower"};  // a ring around a mark of the gauge
    Field<Node> guideWay{this, "guideWay"};                       // a frame around the mini map
    Field<Node> guideMap{this, "guideMap"};                       // a frame around the big map

    bool IsRunning() const { return GuideSteps::IsRunning(step_); }
    bool IsSpeaking() const;  // also while it is about to
    // For strokes off the green, the mark where the power gauge stops; the aim stays on the flag. Otherwise null.
    const RectTransform* GaugeStopMark() const;
    void OnGaugeReady() { isStrengthReady_ = true; }
    void OnDragEnd(bool isStroke);

    void OnHoleOpened() override;
    bool TryContinueGame(bool isWindowOpen) override;
    void OnFrame() override;
    void OnHiding() override;
    void Clear() override;

private:
    void Enter(GuideBattleStep step);
    void EnableGuideShot();
    void OnShoot();
    void ResetGuideShot(const char* tipKey);
    void SetGuideControlsLocked(bool isLocked);
    void ShowHints();

    GuideBattleStep step_ = GuideBattleStep::None;
    bool isStrengthReady_ = false;
};
