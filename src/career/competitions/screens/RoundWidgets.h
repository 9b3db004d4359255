// Small widgets that the screens of a round share: the course and its weather, a hole and its par, who leads a duel.
#pragma once

#include "career/flow/RoundData.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/common/SmallWidgets.h"

class PlaceInfoItem final : public Component {
public:
    Field<Button> detailBtn{this, "detailBtn"};
    Field<DateItem> dateItem{this, "dateItem"};
    Field<Text> placeNameText{this, "placeNameText"}, tempText{this, "tempText"}, windText{this, "windText"},
        audiencesText{this, "audiencesText"};
    Field<Node> stars{this, "stars"};  // each child is a star
    Field<Image> windIcon{this, "windIcon"};

    void SetData(const PlaceInfoItemData& data);
    void SetPlaceInfor(const std::string& placeName, float temp, float wind, int stars, float windRot);
    void SetAudiences(int count);
    void SetStar(int num);
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnClickDetailBtn();
    std::optional<PlaceInfoItemData> data_;
};

// Five stars, some of them lit.
class CourseStars final : public Component {
public:
    FieldList<Node> starFgImageList{this, "starFgImageList"};
    void SetCount(int count);
};

// The course of a tournament: its difficulty, and how weak and how strong the wind can be.
class CourseCard final : public Component {
public:
    Field<Text> courseNameText{this, "courseNameText"}, windNumText{this, "windNumText"};
    Field<CourseStars> stars{this, "stars"};
    Field<Image> courseImage{this, "courseImage", kOptional};
    Field<Text> courseDetailText{this, "courseDetailText", kOptional};

    void SetData(const MatchSchedule& tournament);
};

class HoleItem final : public Component {
public:
    Field<Text> num{this, "num"}, par{this, "par"};
    void SetData(int num, int par);
};

// Shows the lead in a duel: blue's when `upNum` is above 0, red's when it is below.
class UpNumItem final : public Component {
public:
    Field<Node> blueWin{this, "blueWin"}, redWin{this, "redWin"}, halved{this, "halved"};
    Field<Text> countText{this, "countText"};
    void SetData(int upNum);
};
