// A burst of light behind something that was just upgraded:
//     <UpgradeEffect field="skeletonGraphic" y="40"/>        skeletonGraphic->Play();
#pragma once

#include "engine/canvas/ClipPlayer.h"

class UpgradeEffect final : public Component {
public:
    Field<ClipPlayer> player{this, "player"};

    void Play();  // plays once; the effect is hidden before and after
    void OnCreate() override;
};
