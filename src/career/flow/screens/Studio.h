// The television studio in which the draft and the college award are shown: a commentator, and a board on which the
// ceremony itself takes place. All functions but TypeLine append their animations to the timeline of a step.
#pragma once

#include "career/flow/screens/CeremonyUI.h"
#include "ui/common/WidgetAnimations.h"

class Studio final : public Component {
public:
    static constexpr float kSecondsBetweenLines = 0.4f;

    Field<RectTransform> mainPad{this, "mainPad"};                              // the board
    Field<RectTransform> topPad{this, "topPad"};                                // the board's title
    Field<RectTransform> leftPad{this, "leftPad"}, rightPad{this, "rightPad"};  // the walls
    Field<RectTransform> moveCircleChair{this, "moveCircleChair"}, moveCircleMan{this, "moveCircleMan"};  // the lamps
    Field<Node> mainEnterPanel{this, "mainEnterPanel"};  // covers the board until the show begins
    Field<IllusionAnim> enterImageAnim{this, "enterImageAnim"};
    Field<RectTransform> sayPanel{this, "sayPanel"};
    Field<Node> closedMouth{this, "closedMouth"};  // the commentator's mouth when silent
    Field<Text> sayText{this, "sayText"}, titleText{this, "titleText"};

    void Open(const Sequence& seq, Node* darkImage);
    void OpenSpeechBubble(const Sequence& seq);
    void Say(const Sequence& seq, const std::string& line);  // replaces the previous line
    Tween TypeLine(const std::string& line);
    void Close(const Sequence& seq, Node* darkImage, const std::string& lastLine);

private:
    void MoveWallsAndLamps(const Sequence& seq, bool isOpening, Ease ease, float lampSeconds);
};
