// The result of a conquest hole. When it closes, the last picture of the hole shrinks into the map's selected hole.
#pragma once

#include "league/modes/screens/HoleEndWindow.h"

class LGConquestCourseMatchEndUI final : public HoleEndWindow<LGConquestCourseMatchEndUIProperties> {
public:
    Field<Text> targetText{this, "targetText"};

    void OnPropertiesSet() override;

private:
    void Leave() override;
};
