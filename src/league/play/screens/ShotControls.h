// The ball under the finger: pulled down it aims, and its release strikes. Below the hole's picture lie the club in use
// and the power gauge.
#pragma once

#include "core/ActionEvent.h"
#include "engine/canvas/Group.h"
#include "league/play/screens/StrengthPanel.h"

// The ball under the finger, larger the farther it is pulled, and the band that holds it to where it rests.
void ShowPulledBall(const BallDrag& drag, const RectTransform* rest, RectTransform* root, RectTransform* ball,
                    RectTransform* band);

class ShotControls final : public FightPart {
public:
    Field<DragActionComponent> bigBallDragActionComponent{this, "bigBallDragActionComponent"};
    Field<RectTransform> bigBallPanel{this, "bigBallPanel"};  // the way of the ball; its origin is a full pull
    Field<RectTransform> smallBallImage{this, "smallBallImage"}, bigBallImageRoot{this, "bigBallImageRoot"};
    Field<Image> bigBallImage{this, "bigBallImage"}, ciecleImage{this, "ciecleImage"}, pathImage{this, "pathImage"};
    Field<Node> groundImage{this, "groundImage"};                             // off the green, which has its own
    Field<RectTransform> angleHalfLengthPoint{this, "angleHalfLengthPoint"};  // a finger here aims 45 degrees
    Field<Group> teePanel{this, "teePanel"}, strengthGroup{this, "strengthGroup"}, hitTipPanel{this, "hitTipPanel"},
        clubGroup{this, "clubGroup"};
    Field<Group> idleHand{this, "idleHand"};
    Field<StrengthPanel> strengthPanel{this, "strengthPanel"};

    Field<Button> changeClubButton{this, "changeClubButton"};
    Field<Image> clubImage{this, "clubImage"};
    Field<Text> clubNameText{this, "clubNameText"}, clubLevelText{this, "clubLevelText"};

    // A turn begins; `entered` comes when everything stands, and only then may the ball be pulled.
    void PlayControlPanelEnterAnim(bool isWindowOpen, std::function<void()> entered);
    void SetDragEnabled(bool enabled) { bigBallDragActionComponent->SetEnabled(enabled); }
    void SetAfterShootHide();  // the turn is over
    void BreakDrag();
    void ClearDrag();
    void PutBack();  // the ball, when nothing came of a pull
    void StopIdleTime();
    void RestartIdleTime() { idleTime_ = 0; }
    void ShowIdleHand(bool shown);  // it shows how a stroke is made

    const BallDrag& Drag() const { return drag_; }
    bool IsDragging() const { return isDragging_; }

    void OnCreate() override;
    void OnOpening() override;
    void OnFrame() override;
    void Clear() override;

private:
    void HideAll();
    void RefreshBallAppearance();
    void RefreshUsingClub();
    bool IsDragging(const Touch& touch) const {  // with this finger; others change nothing
        return isDragging_ && bigBallDragActionComponent->dragEventData.get() == &touch;
    }
    void OnDragBegin(Touch& touch);
    void OnDragMove(Touch& touch);
    void OnDragEnd(Touch& touch);
    void OnShoot();
    void ShowDrag();

    struct Look {
        SpritePtr sprite;
        Vec2 size;
    };
    std::optional<Look> defaultBall_;  // of the big one; the small one is the same drawing
    BallDrag drag_;
    bool isDragging_ = false;
    Listening listening_;
    std::optional<float> idleTime_;  // none: nobody waits for the player
    int lastUsedClubType_ = -1;
    Sequence controlPanelEnterSeq_;
};
