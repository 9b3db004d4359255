// A green on which developers try out putts, without a match or a server. Only a putt that reaches the hole, at any
// speed, is shown rolling. After any putt, even one that misses, the ball drops into the hole.
#pragma once

#include "engine/canvas/Image.h"
#include "league/play/screens/PuttPreview.h"
#include "league/play/screens/ShotControls.h"
#include "ui/framework/Screen.h"

class LGFightGreenDevUI final : public APanelController<> {
public:
    Value<std::string> mapName{this, "mapName", "30001"};
    Value<float> halfAngle{this, "halfAngle", 15};  // degrees: the maximum aim to either side

    Field<Button> returnBtn{this, "returnBtn"};
    Field<Image> mapImage{this, "mapImage"};
    Field<RectTransform> teeFlag{this, "teeFlag"}, holeFlag{this, "holeFlag"};
    Field<PuttPreview> puttPreview{this, "puttPreview"};
    Field<ClipPlayer> parAnim{this, "parAnim"};  // the widget ScoreWord, which shows "par"

    Field<Group> ballGroup{this, "ballGroup"};                // everything that the finger moves
    Field<RectTransform> bigBallPanel{this, "bigBallPanel"};  // at a full pull, the finger is at its origin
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
    void StrikeBall();
    void EndReplay();  // shows the ball and its predicted path again

    BallDrag drag_;
    Sequence replay_;
};
