// A hole's facts before the first stroke: par, yards, the speed of the green and of the power gauge.
#pragma once

#include <string>

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Field.h"

// Shows the speed of the power gauge. A press explains it.
class GaugeTile final : public Component {
public:
    Field<Button> button{this, "button"};

    void OnCreate() override;
};

class HoleFacts final : public Component {
public:
    Field<Text> parNumText{this, "parNumText"}, yardNumText{this, "yardNumText"},
        greenSpeedNumText{this, "greenSpeedNumText"}, rularSpeedNumText{this, "rularSpeedNumText"};

    template <class HoleRow>
    void SetData(const HoleRow& row) {
        Show(row.Par, row.Yard, row.GreenSpeed, row.ClubControlMoveTime);
    }
    static std::string FormatGaugeSweepTime(int milliseconds);  // duration of one sweep: "1.5s"

private:
    void Show(int par, int yards, int greenSpeed, int gaugeMilliseconds);
};

// The name of the course on which a birdie stage is played. The stages use holes of the conquest courses, whose map ids
// begin with the course's id, like "2_12".
std::string BirdieCourseName(int courseId, const std::string& mapId);
