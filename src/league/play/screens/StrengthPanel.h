// The power gauge. While a shot is locked, its marker moves up and down, and the reading in the frame of the release is
// the power. A mark beside it shows the power needed to reach the hole. For short shots, the gauge can be set to half
// of its range.
#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Group.h"
#include "engine/canvas/Image.h"
#include "engine/scene/Tween.h"
#include "league/play/ShotPreview.h"
#include "league/play/screens/FightPart.h"
#include "ui/common/SmallWidgets.h"

class StrengthPanel final : public FightPart {
public:
    Field<RectTransform> strengthNowImage{this, "strengthNowImage"};  // the marker; its y is 0 for no power
    Field<Image> maxStrengthLine{this, "maxStrengthLine"}, strengthBgLine{this, "strengthBgLine"};
    Field<RectTransform> bestStrengthImage{this, "bestStrengthImage"};  // the mark of full power
    Field<RectTransform> holePosPanel{this, "holePosPanel"};  // the mark of the power needed to reach the hole
    Field<Node> speedScalePanel{this, "speedScalePanel"};
    Field<Button> speedScale1Button{this, "speedScale1Button"}, speedScale2Button{this, "speedScale2Button"};
    Field<DarkLightItem> speedScale1Item{this, "speedScale1Item"}, speedScale2Item{this, "speedScale2Item"};
    Field<Group> strengthHeavyText{this, "strengthHeavyText"};

    void SetBestHolePosStrength();  // to be called when a turn begins, unless the ball is on the green
    double normalBestSpeed = kOutOfReach;

    void PlayStrengthMoveAnim();
    // Moves the marker up to `mark`, where it stops.
    void PlayStrengthMoveAnim(const RectTransform& mark, std::function<void()> onReached);
    void ClearStrengthMoveAnim(bool moveToStart);
    float GetStrengthPercent() const;

    void PlayShowHeavyTextAnim();
    bool IsHeavyTextShown() const { return showHeavyTextAnim_.Alive(); }

    void OnCreate() override;
    void OnLateFrame() override;
    void Clear() override;

private:
    float GaugeRiseSeconds() const;  // seconds from 0 to the top; 0 when the tables have no row for the hole
    void ZoomGauge(int zoom, float animationSeconds);  // 1: the whole gauge; 2: its lower half, twice as large
    void OnClickGaugeZoom(const char* buttonName, int zoom);
    void ClearShowHeavyTextAnim();

    int gaugeZoom_ = 1;
    Sequence strengthMoveSeq_, speedScaleSeq_, showHeavyTextAnim_;
};
