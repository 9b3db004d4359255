// Shows the part of the hole around the ball, rotated so that the flag is straight ahead. The map's scale depends on
// the club: a full stroke always ends at the tip of the aiming line.
#pragma once

#include "engine/canvas/Group.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "league/play/ShotPreview.h"
#include "league/play/screens/FightPart.h"
#include "league/play/screens/LineRenderers.h"

class MiniMap final : public FightPart {
public:
    Field<Group> miniMapPanel{this, "miniMapPanel"};          // the whole map, which slides in and out
    Field<RectTransform> landPanel{this, "landPanel"};        // the land and all that lies on it
    Field<Image> miniMapLandImage{this, "miniMapLandImage"};  // the land around the hole's own picture
    Field<Image> miniMapImage{this, "miniMapImage"};
    Field<DashedLine> miniMapEndDashedline{this, "miniMapEndDashedline"};
    Field<RectTransform> miniMapStartFlagImage{this, "miniMapStartFlagImage"},
        miniMapEndFlagImage{this, "miniMapEndFlagImage"}, miniMapWindIcon{this, "miniMapWindIcon"};
    Field<Text> miniMapWindText{this, "miniMapWindText"};

    Field<RectTransform> startPointPanel{this, "startPointPanel"};  // located at the ball and rotated to the aim
    Field<Image> nowLineImage{this, "nowLineImage"}, arrowPanel{this, "arrowPanel"};
    FieldList<RectTransform> powerPoints{this, "powerPoints"};  // show the club's reach at 25, 50, 75 and 100 % power

    void RefreshMiniMap(float moveSeconds = 0);  // moves to the land around the ball; 0: immediately
    void Aim(float angle);                       // degrees, to the right of the flag
    void SetLocked(bool isLocked);               // true: the aiming line grows out of the ball; false: it shrinks back
    void PlayEnterAnim();
    void PlayLeaveAnim();
    void SetAfterShootHide();  // hides the map immediately
    // Makes the map higher and larger where there is room above it. `maxTop`: units from the screen's lower edge.
    void FitBelow(float maxTop);
    void Clear() override;

private:
    void HideFlagIfCutOff();
    float LandScale() const;
    void PlayLockAnim(float lockedFraction, float seconds);
    void AlignMapWithBall();
    void AlignPictureWithBall(Image* picture) const;
    Vec2 ToMiniMap(Vector2Double mapPosition) const;

    struct View {
        Vector2Double ball;
        double rotation = 0;  // degrees counter-clockwise
        float scale = 1;
    };
    MiniMapReach reach_;
    View view_;
    bool isLocked_ = false;
    float height_ = 0;
    Sequence lockSeq_, slideSeq_;
    Tween move_;
};
