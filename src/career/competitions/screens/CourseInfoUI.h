// The card of a course: its picture, the pars of its holes, how hard it is.
#pragma once

#include "career/competitions/screens/RoundWidgets.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/framework/Screen.h"

class CourseInfoUI final : public APanelController<CourseInfoUIProperties> {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    Field<Image> courseIcon{this, "courseIcon"};
    Field<Text> courseName{this, "courseName"};
    FieldList<HoleItem> holes{this, "holes"};    // nine holes per line
    Field<Node> holesLine2{this, "holesLine2"};  // the second line of holes; hidden on a course of nine holes
    FieldList<RectTransform> stars{this, "stars"};
    FieldList<Text> infoNumTextList{this, "infoNumTextList"};  // par, yards, fairways, greens

    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    void SetHoles(const std::vector<int>& pars);
    void SetStar(int num);
};
