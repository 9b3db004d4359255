// A picture of where the golfer is, in the season of today: the course, unless Show names another place. It needs no
// particular height: with less room, one sees the place from further away, but always all of it.
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/RectTransform.h"

enum class GolferPlace { College, House, Course };

class Surroundings final : public Component {
public:
    Field<RectTransform> landscape{this, "landscape"};
    FieldList<Image> landscapeImages{this, "landscapeImages"};  // side by side, for the view from far away
    Field<Image> placeImage{this, "placeImage"};

    void Show(GolferPlace place);
    void OnEnable() override { Show(place_); }
    void OnLateFrame() override;

private:
    GolferPlace place_ = GolferPlace::Course;
};
