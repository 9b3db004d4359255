// Shows data about a green to those who design greens. Only the speed of a full pull can be changed here. Players can't
// open this panel.
#pragma once

#include "engine/canvas/Slider.h"
#include "engine/canvas/Text.h"

class GreenChallengeController;

class GreenTuningPanel final : public Component {
public:
    Field<Text> debugOverrideText{this, "debugOverrideText"}, debugMapDataText{this, "debugMapDataText"};
    Field<Slider> debugSlopeSlider{this, "debugSlopeSlider"}, debugAzimuthSlider{this, "debugAzimuthSlider"};
    Field<Slider> debugDistanceSlider{this, "debugDistanceSlider"}, debugFrictionSlider{this, "debugFrictionSlider"};
    Field<Slider> debugFullPowerSlider{this, "debugFullPowerSlider"};
    Field<Text> debugSlopeText{this, "debugSlopeText"}, debugAzimuthText{this, "debugAzimuthText"};
    Field<Text> debugDistanceText{this, "debugDistanceText"}, debugFrictionText{this, "debugFrictionText"};
    Field<Text> debugFullPowerText{this, "debugFullPowerText"};

    void Refresh(const GreenChallengeController& challenge);
};
