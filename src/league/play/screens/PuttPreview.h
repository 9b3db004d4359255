// What a player sees of a putt before it is struck: the green with the hole above the ball, how it falls, and under the
// finger the line that the ball will take. The hole shines when the putt drops; a putt that would hop over it is warned
// of.
//     preview->Show(map, lie, star);
//     const StrokeEnd& end = preview->DrawRenderLine(pull, angle);       the putt that preview->Sent() asks for
//     preview->Roll(1).OnComplete(...);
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
    Field<ClipPlayer> holeAnim{this, "holeAnim"};  // a HoleFlag
    Field<CurveLine> splineRenderer1{this, "splineRenderer1"}, splineRenderer2{this, "splineRenderer2"};
    Field<CurveLine> splineBallMoveRenderer{this, "splineBallMoveRenderer"};  // with the ball at its start
    Field<Group> speedTooFastText{this, "speedTooFastText"};
    Field<Group> slopePanel{this, "slopePanel"};
    Field<RectTransform> slopeMovePanel{this, "slopeMovePanel"}, slopeDirectionImage{this, "slopeDirectionImage"};
    Field<Text> slopeStrengthNumText{this, "slopeStrengthNumText"};

    // ── what differs between those who look ──
    PuttSight sight;
    Value<float> pace{this, "pace", 1};                               // dots of the line that pass in a second
    Value<std::string> warning{this, "warning", "pvp_putter_heavy"};  // its sound; none when blank
    Value<Color> calm{this, "calm"}, hot{this, "hot"};                // of the line
    Ref<RectTransform> shaken;  // shakes with the warning, around its pivot's place

    void Show(const GolfBallistics::MapInfo& map, const Lie& lie, int star);
    const StrokeEnd& DrawRenderLine(double pull, double angle);
    const SentSwing& Sent() const { return aim_->Sent(); }
    const PuttAim& Putt() const { return *aim_; }
    void HideLine();
    void SetHoleLight(bool isLight);
    void RefreshTooFast(bool isSpeedTooFast);
    void ClearTooFastAnim(float textAlpha = 0);  // at once
    void PlayShowSlopePanelAnim();
    void PlayHideSlopePanelAnim();
    // The ball runs along the line that was drawn last, up to the hole if it drops.
    Tween DOOffset(float seconds);
    void DropBall();
    void Clear();  // forgets the putt, and its map

    void OnFrame() override;

private:
    std::optional<PuttAim> aim_;
    bool isNowHoleLight_ = false, isNowTooFast_ = false;
    Tween shake_;
};
