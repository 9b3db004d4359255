// Putts on one green, as often as one likes, without a match or a server. Pulled back and let go, the ball rolls as its
// line said; the cup rings for every putt, also for one that would miss.
#pragma once

#include "engine/canvas/Image.h"
#include "league/play/screens/PuttPreview.h"
#include "league/play/screens/ShotControls.h"
#include "ui/framework/Screen.h"

class LGFightGreenDevUI final : public APanelController<> {
public:
    Value<std::string> mapName{this, "mapName", "30001"};
    Value<float> halfAngle{this, "halfAngle", 15};  // the farthest aim to either side

    Field<Button> returnBtn{this, "returnBtn"};
    Field<Image> mapImage{this, "mapImage"};
    Field<RectTransform> teeFlag{this, "teeFlag"}, holeFlag{this, "holeFlag"};
    Field<PuttPreview> puttPreview{this, "puttPreview"};
    Field<ClipPlayer> parAnim{this, "parAnim"};  // a ScoreWord

    Field<Group> ballGroup{this, "ballGroup"};                // all that the finger moves
    Field<RectTransform> bigBallPanel{this, "bigBallPanel"};  // its origin is a full pull
    Field<RectTransform> smallBallImage{this, "smallBallImage"}, bigBallImageRoot{this, "bigBallImageRoot"},
        angleHalfLengthPoint{this, "angleHalfLengthPoint"};
    Field<Image> bigBallImage{this, "bigBallImage"}, pathImage{this, "pathImage"};
    Field<DragActionComponent> bigBallDragActionComponent{this, "bigBallDragActionComponent"};

    void OnCreate() override;
    void OnPropertiesSet() override;
    void AddListeners() override;
    void WhileHiding() override;

private:
    void ShowBall();
    void Aim();
    void Shoot();
    void EndReplay();  // what was aimed is seen again

    BallDrag drag_;
    Sequence replay_;
};
