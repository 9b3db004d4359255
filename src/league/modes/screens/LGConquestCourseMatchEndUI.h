// The result of a conquest hole. When it closes, a picture of the hole shrinks into the selected hole on the map.
#pragma once

#include "league/modes/screens/HoleEndWindow.h"

class LGConquestCourseMatchEndUI final : public HoleEndWindow<LGConquestCourseMatchEndUIProperties> {
public:
    Field<Text> targetText{this, "targetText"};

    void OnPropertiesSet() override;

private:
    void Leave() override;
};
