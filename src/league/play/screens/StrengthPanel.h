// The power gauge. A locked shot sends its marker up and down, and what it shows in the frame of the release is the
// power. Beside it stands the power that the hole asks for; short shots may be played on half of the range.
#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "league/play/Preview.h"
#include "league/play/screens/FightPart.h"
#include "ui/common/SmallWidgets.h"

class StrengthPanel final : public FightPart {
public:
    Field<RectTransform> strengthNowImage{this, "strengthNowImage"};  // the marker; its height counts from 0
    Field<Image> maxStrengthLine{this, "maxStrengthLine"}, strengthBgLine{this, "strengthBgLine"};
    Field<RectTransform> bestStrengthImage{this, "bestStrengthImage"};  // full power
    Field<RectTransform> holePosPanel{this, "holePosPanel"};            // what the hole asks for
    Field<Node> speedScalePanel{this, "speedScalePanel"};
    Field<Button> speedScale1Button{this, "speedScale1Button"}, speedScale2Button{this, "speedScale2Button"};
    Field<DarkLightItem> speedScale1Item{this, "speedScale1Item"}, speedScale2Item{this, "speedScale2Item"};
    Field<Text> strengthHeavyText{this, "strengthHeavyText"};

    void SetBestHolePosStrength();  // a turn off the green begins
    double normalBestSpeed = kOutOfReach;

    void PlayStrengthMoveAnim();
    void PlayStrengthMoveAnim(const RectTransform& mark, std::function<void()> reached);  // once, and no further
    void ClearStrengthMoveAnim(bool moveToStart);
    float GetStrengthPercent() const;

    void PlayShowHeavyTextAnim();

    void OnCreate() override;
    void OnLate() override;
    void Clear() override;

private:
    float GaugeTime() const;  // of one way; 0 for a hole without a row
    void SetSpeedScale(int scale, float seconds);
    void OnClickSpeedScale(const char* name, int scale);
    void ClearShowHeavyTextAnim();

    int normalSpeedScale_ = 1;
    Sequence strengthMoveSeq_, speedScaleSeq_, showHeavyTextAnim_;
};
