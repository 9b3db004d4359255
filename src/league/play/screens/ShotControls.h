// The controls for a stroke, below the hole's picture: the ball, the club in use, and the power gauge. The player pulls
// the ball down, moves it sideways to aim, and releases it to strike.
#pragma once

#include "core/ActionEvent.h"
#include "engine/canvas/Text.h"
#include "league/play/screens/StrengthPanel.h"

// Moves `movingNode` to where the ball has been pulled. The ball in it starts at the size of `restingBall` and grows
// with the pull, and `rubberBand` joins the two.
void ShowPulledBall(const BallDrag& drag, const RectTransform* restingBall, RectTransform* movingNode,
                    RectTransform* ball, RectTransform* rubberBand);

class ShotControls final : public FightPart {
public:
    Field<DragActionComponent> bigBallDragActionComponent{this, "bigBallDragActionComponent"};
    Field<RectTransform> bigBallPanel{this, "bigBallPanel"};  // the ball moves in it; a full pull ends at its pivot
    Field<RectTransform> smallBallImage{this, "smallBallImage"}, bigBallImageRoot{this, "bigBallImageRoot"};
    Field<Image> bigBallImage{this, "bigBallImage"}, ciecleImage{this, "ciecleImage"}, pathImage{this, "pathImage"};
    // A drag to this point aims 45 degrees to the side.
    Field<RectTransform> angleHalfLengthPoint{this, "angleHalfLengthPoint"};
    Field<Group> teePanel{this, "teePanel"}, strengthGroup{this, "strengthGroup"}, hitTipPanel{this, "hitTipPanel"},
        clubGroup{this, "clubGroup"};
    Field<Node> peg{this, "peg"}, ballShadow{this, "ballShadow"};  // below the resting ball, on the tee and off it
    Field<Text> hitTipText{this, "hitTipText"};
    Field<Group> idleHand{this, "idleHand"};
    Field<StrengthPanel> strengthPanel{this, "strengthPanel"};

    Field<Button> changeClubButton{this, "changeClubButton"};
    Field<Image> clubImage{this, "clubImage"};
    Field<Text> clubNameText{this, "clubNameText"}, clubLevelText{this, "clubLevelText"};

    // Shows the controls for a turn. `onEntered` is called when they are in place; only then may the ball be pulled.
    void PlayControlPanelEnterAnim(bool isWindowOpen, std::function<void()> onEntered);
    void SetDragEnabled(bool enabled) { bigBallDragActionComponent->SetEnabled(enabled); }
    void SetAfterShootHide();     // hides the controls when the turn is over
    void BreakDrag();             // ends the drag, but leaves the ball where it was pulled
    void ClearDrag();             // puts the ball back, and resets the gauge and the aim
    void ClearDragAndPuttLine();  // like ClearDrag; on the green, also removes the putt's line
    void StopIdleTime();
    void RestartIdleTime() { idleSeconds_ = 0; }
    void ShowStrikeHint(bool isVisible);  // shows or hides a hand that explains how to strike

    const BallDrag& Drag() const { return drag_; }
    bool IsDragging() const { return isDragging_; }

    void OnCreate() override;
    void OnHoleOpened() override;
    void OnFrame() override;
    void Clear() override;

private:
    void HideAll();
    void RefreshBallAppearance();
    void RefreshUsingClub();
    const char* ShotTipTextKey() const;          // of the text below the ball
    bool IsDragging(const Touch& touch) const {  // whether this touch drags the ball; others are ignored
        return isDragging_ && bigBallDragActionComponent->dragEventData.get() == &touch;
    }
    void OnDragBegin(Touch& touch);
    void OnDragMove(Touch& touch);
    void OnDragEnd(Touch& touch);
    void OnShoot();
    void ShowCurrentDrag();

    struct BallAppearance {
        SpritePtr sprite;
        Vec2 size;
    };
    std::optional<BallAppearance> normalBall_;  // picture and size of the normal ball
    BallDrag drag_;
    bool isDragging_ = false;
    ScopedListeners listeners_;
    std::optional<float> idleSeconds_;  // seconds without a drag; none: not counting
    ConfPvpClubTypeEnum lastUsedClubType_{};
    Sequence controlPanelEnterSeq_;
};
