// A picture of where the golfer is, in the season of today: the course, unless Show names another place. It needs no
// particular height: with less room, one sees the place from further away, but always all of it.
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/RectTransform.h"

enum class GolferPlace { Home, Course };

class Surroundings final : public Component {
public:
    Field<RectTransform> landscape{this, "landscape"}, place{this, "place"};
    FieldList<Image> landscapeImages{this, "landscapeImages"};  // side by side, for the view from far away
    Field<Image> placeImage{this, "placeImage"};

    // ── what a professional's garden collects over the years; ShowGarden says when ──
    FieldList<Node> gnomes{this, "gnomes"}, cup{this, "cup"}, bunting{this, "bunting"}, geese{this, "geese"},
        statue{this, "statue"}, deckchair{this, "deckchair"};

    void Show(GolferPlace place);
    void OnEnable() override { Show(place_); }
    void OnLateFrame() override;

private:
    void ShowGarden(bool isVisible);

    GolferPlace place_ = GolferPlace::Course;
};
