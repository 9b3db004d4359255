// The television studio in which the draft and the college award are shown. It opens, greets and closes; the ceremony
// itself fills the board. Its functions append to the timeline of a step, except for Type.
#pragma once

#include "career/flow/screens/CeremonyUI.h"
#include "ui/common/WidgetAnimations.h"

class Studio final : public Component {
public:
    static constexpr float kPause = 0.4f;  // seconds between two lines

    Field<RectTransform> mainPad{this, "mainPad"};                              // the board
    Field<RectTransform> topPad{this, "topPad"};                                // with the title
    Field<RectTransform> leftPad{this, "leftPad"}, rightPad{this, "rightPad"};  // the walls
    Field<RectTransform> moveCircleChair{this, "moveCircleChair"}, moveCircleMan{this, "moveCircleMan"};  // the lamps
    Field<Node> mainEnterPanel{this, "mainEnterPanel"};  // on the board until the show begins
    Field<IllusionAnim> enterImageAnim{this, "enterImageAnim"};
    Field<RectTransform> sayPanel{this, "sayPanel"};
    Field<Node> closedMouth{this, "closedMouth"};  // of the commentator
    Field<Text> sayText{this, "sayText"}, titleText{this, "titleText"};

    void Open(const Sequence& seq, Node* darkImage);
    void Greet(const Sequence& seq);
    void Say(const Sequence& seq, const std::string& line);  // replaces the last line
    Tween Type(const std::string& line);
    void Close(const Sequence& seq, Node* darkImage, const std::string& lastLine);

private:
    void Slide(const Sequence& seq, bool out, Ease ease, float lampSeconds);
};
