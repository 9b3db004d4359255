// The hole around the ball, turned so that the flag lies straight ahead. A full stroke is as long as the line of its
// aim, whatever the club.
#pragma once

#include "engine/canvas/Group.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "league/play/Preview.h"
#include "league/play/screens/FightPart.h"
#include "league/play/screens/LineRenderers.h"

class MiniMap final : public FightPart {
public:
    Field<Group> miniMapPanel{this, "miniMapPanel"};          // slides in and out
    Field<Image> miniMapLandImage{this, "miniMapLandImage"};  // goes on where the hole's own picture ends
    Field<Image> miniMapImage{this, "miniMapImage"};
    Field<DashedLine> miniMapEndDashedline{this, "miniMapEndDashedline"};
    Field<RectTransform> miniMapStartFlagImage{this, "miniMapStartFlagImage"},
        miniMapEndFlagImage{this, "miniMapEndFlagImage"}, miniMapWindIcon{this, "miniMapWindIcon"};
    Field<Text> miniMapWindText{this, "miniMapWindText"};

    Field<RectTransform> startPointPanel{this, "startPointPanel"};  // where the ball lies; turned to the aim
    Field<Image> nowLineImage{this, "nowLineImage"}, arrowPanel{this, "arrowPanel"};
    FieldList<RectTransform> powerPoints{this, "powerPoints"};  // a quarter of the power, a half, three quarters, all

    void RefreshMiniMap();
    void Aim(float angle);          // degrees, to the right of the flag
    void SetLocked(bool isLocked);  // the line of the aim grows out of the ball, or goes back
    void PlayEnterAnim();
    void PlayLeaveAnim();
    void SetAfterShootHide();  // gone at once
    void Clear() override;

private:
    void PlayLockAnim(float part, float seconds);
    void Place(Image* picture) const;
    Vec2 OnMiniMap(Vector2Double place) const;

    MiniMapReach reach_;
    Vector2Double ball_;
    double turn_ = 0;
    bool isLocked_ = false;
    Sequence lockSeq_, slideSeq_;
};
