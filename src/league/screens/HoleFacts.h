// What a player wants to know of a hole before the first stroke: par, yards, how fast the green and the gauge are.
#pragma once

#include "engine/canvas/Text.h"
#include "engine/scene/Field.h"

class HoleFacts final : public Component {
public:
    Field<Text> parNumText{this, "parNumText"}, yardNumText{this, "yardNumText"},
        greenSpeedNumText{this, "greenSpeedNumText"}, rularSpeedNumText{this, "rularSpeedNumText"};

    template <class HoleRow>
    void SetData(const HoleRow& row) {
        Show(row.Par, row.Yard, row.GreenSpeed, row.ClubControlMoveTime);
    }
    static std::string GaugeText(int milliseconds);  // of one sweep: 1.5s

private:
    void Show(int par, int yards, int greenSpeed, int gaugeTime);
};
