// The preview of a putt. It shows the green with the hole above the ball, the green's slope, and during a drag the path
// that the ball will take. The hole lights up if the putt will drop. A warning appears if it is so fast that it would
// run over the hole.
//     preview->Show(map, lie, star);
//     const StrokeResult& end = preview->DrawRenderLine(pull, angle);
//     ... on release: send preview->SwingToSend(), then roll the ball for one second:
//     preview->DOOffset(1).OnComplete(...);
#pragma once

#include <optional>

#include "engine/canvas/ClipPlayer.h"
#include "engine/canvas/CurveLine.h"
#include "engine/canvas/Group.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "league/play/screens/GreenGround.h"

class PuttPreview final : public Component {
public:
    Field<GreenGround> ground{this, "ground"};
    Field<SlopeArrows> slopeArrows{this, "slopeArrows"};
    Field<RectTransform> holePanel{this, "holePanel"}, holeScalePanel{this, "holeScalePanel"};
    Field<ClipPlayer> holeAnim{this, "holeAnim"};  // the widget HoleFlag
    Field<CurveLine> splineRenderer1{this, "splineRenderer1"}, splineRenderer2{this, "splineRenderer2"};
    Field<CurveLine> splineBallMoveRenderer{this, "splineBallMoveRenderer"};  // the roll; its startImage is the ball
    Field<Group> speedTooFastText{this, "speedTooFastText"};
    Field<Group> slopePanel{this, "slopePanel"};
    Field<RectTransform> slopeMovePanel{this, "slopeMovePanel"}, slopeDirectionImage{this, "slopeDirectionImage"};
    Field<Text> slopeStrengthNumText{this, "slopeStrengthNumText"};

    // ── settings that differ between the screens with a preview ──
    PuttPreviewSettings settings;
    Value<float> pace{this, "pace", 1};  // speed of the dots along the line, in lengths of their sprite per second
    Value<std::string> warning{this, "warning", "pvp_putter_heavy"};  // sound of the warning; empty: none
    Value<Color> calm{this, "calm"}, hot{this, "hot"};                // colours of the line; `hot`: too fast
    Ref<RectTransform> shakenOnWarning;  // shakes during the warning; rests at its parent's pivot

    void Show(const MapInfo& map, const Lie& lie, int star);
    const StrokeResult& DrawRenderLine(double pull, double angle);
    const SentSwing& SwingToSend() const { return putt_->SwingToSend(); }
    const PuttSimulation& Simulation() const { return *putt_; }
    void HideLine();
    void SetHoleLight(bool isLight);
    void RefreshTooFast(bool isSpeedTooFast);
    void ClearTooFastAnim(float textAlpha = 0);  // stops the warning immediately
    void PlayShowSlopePanelAnim();
    void PlayHideSlopePanelAnim();
    // Rolls the ball along the path that was drawn last, no further than the hole.
    Tween DOOffset(float seconds);
    void DropBallIntoHole();
    void Clear();  // hides the line, the ball and the warning, and deletes the putt

    void OnFrame() override;

private:
    std::optional<PuttSimulation> putt_;
    bool isHoleLit_ = false, isWarningShown_ = false;
    Tween shake_;
};
