// The first match: the league's guide leads through its strokes. Nothing but the next step works, the first two strokes
// fly where they should, and a putt is taken only when it drops.
#pragma once

#include "engine/canvas/RectTransform.h"
#include "engine/scene/Field.h"
#include "league/play/GuideSteps.h"
#include "league/play/screens/FightPart.h"

class GuideBattle final : public FightPart {
public:
    Field<RectTransform> guideBestPower{this, "guideBestPower"};  // rings a mark of the gauge
    Field<Node> guideWay{this, "guideWay"};                       // ... and the way on the small map
    Field<Node> guideMap{this, "guideMap"};                       // ... and the whole hole

    bool IsRunning() const { return GuideSteps::IsRunning(step_); }
    // Off the green the aim stays on the flag, and the gauge climbs to this mark, once.
    const RectTransform* GaugeTarget() const;
    void OnGaugeReady() { isStrengthReady_ = true; }
    void OnDragEnd(bool strikes);

    void OnOpening() override;
    bool TakeNextPlay(bool isWindowOpen) override;
    void OnFrame() override;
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
