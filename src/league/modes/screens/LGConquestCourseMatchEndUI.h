// The end of a conquest hole. From here the player's last picture of it shrinks into the next hole of the map.
#pragma once

#include "league/modes/screens/HoleEndWindow.h"

class LGConquestCourseMatchEndUI final : public HoleEndWindow<LGConquestCourseMatchEndUIProperties> {
public:
    Field<Text> targetText{this, "targetText"};

    void OnPropertiesSet() override;

private:
    void Leave() override;
};
